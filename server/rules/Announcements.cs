using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Announces to all players that one of them has got a piece of equipment or a skill that is rare in their league.</summary>
sealed class Announcements(World world, Chats chats)
{
    readonly Pace pace = new(world, 1, TimeSpan.FromMinutes(1));

    /// <summary>Compares received rows with the stored state and announces the best new piece or skill, in one line.</summary>
    public void Notice(Account account, PropertyStorage received)
    {
        var (own, user, data) = (account.State, account.User, world.Data);
        var pieces =
            from row in Snapshots.RowsOf(received.EquipmentList).OfType<EquipmentProperty>()
            where row.Count > (own.GetEquipment(row.Type, row.CreatureType, row.DataId)?.Count ?? 0)
            let piece = data.GetEquipmentData(row.Type, row.CreatureType, row.DataId)
            where piece != null
            select (News: SystemMsgType.ACQUIRE_UPPER_EQUIPMENT, piece.Grade, Name: piece.NameAlias);
        var skills =
            from row in Snapshots.RowsOf(received.SkillList).OfType<SkillProperty>()
            where own.GetSkill((CreatureType)row.Type, row.DataId) == null
            let skill = data.GetSkillData((CreatureType)row.Type, row.DataId)
            where skill != null
            select (News: SystemMsgType.ACQUIRE_UPPER_SKILL, skill.Grade, Name: skill.NameAlias);
        var rare = pieces.Concat(skills).Where(gain =>
            data.GetLeague(user.MaxStageNo) is { } league && gain.Grade >= data.GetSystemMsgItemGrade(gain.News, league.League)).ToList();
        if (rare.Count == 0 || !chats.MayTalk(user) || pace.IsExceeded(account.UserNo))
            return;

        var (news, grade, name) = rare.MaxBy(static gain => gain.Grade);
        var words = news == SystemMsgType.ACQUIRE_UPPER_SKILL ? "NEWS_SKILL_LEARNED" : "NEWS_EQUIPMENT_FOUND";
        chats.Announce(news, grade, language => world.TextOf(words, language)
            .Replace("@1", world.TextOf(name, language), StringComparison.Ordinal)
            .Replace("@0", user.UserName, StringComparison.Ordinal));
    }
}
