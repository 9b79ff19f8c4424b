using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Tells everybody what a player has found or learned that is rare in his league. His client sends it in at once.</summary>
sealed class Announcements(World world, Chats chats)
{
    /// <summary>By <see cref="Language"/>.</summary>
    static readonly string[]
        Found = ["{0} 님이 {1}을(를) 얻었어요!", "{0} has found {1}!", "{0}さんが{1}を手に入れました！", "{0}得到了{1}！", "{0}得到了{1}！"],
        Learned = ["{0} 님이 {1}을(를) 배웠어요!", "{0} has learned {1}!", "{0}さんが{1}を覚えました！", "{0}学会了{1}！", "{0}學會了{1}！"];

    public void Notice(Account account, PropertyStorage received)
    {
        var (own, data) = (account.State, world.Data);
        Tell(account, SystemMsgType.ACQUIRE_UPPER_EQUIPMENT, Found,
            from row in Snapshots.RowsOf(received.EquipmentList).OfType<EquipmentProperty>()
            where row.Count > (own.GetEquipment(row.Type, row.CreatureType, row.DataId)?.Count ?? 0)
            let piece = data.GetEquipmentData(row.Type, row.CreatureType, row.DataId)
            where piece != null
            select (piece.Grade, piece.NameAlias));
        Tell(account, SystemMsgType.ACQUIRE_UPPER_SKILL, Learned,
            from row in Snapshots.RowsOf(received.SkillList).OfType<SkillProperty>()
            where own.GetSkill((CreatureType)row.Type, row.DataId) == null
            let skill = data.GetSkillData((CreatureType)row.Type, row.DataId)
            where skill != null
            select (skill.Grade, skill.NameAlias));
    }

    // One line for all that came at once: the best of it.
    void Tell(Account account, SystemMsgType news, string[] words, IEnumerable<(ItemGrade Grade, string Name)> gains)
    {
        var user = account.User;
        var (grade, name) = gains.DefaultIfEmpty((ItemGrade.GRADE_None, "")).MaxBy(static gain => gain.Item1);
        if (user.UserName == GameLogic.Unnamed || world.Data.GetLeague(user.MaxStageNo) is not { } league ||
            !world.Data.GetTextAlias().TryGetValue(name, out var names) || grade < world.Data.GetSystemMsgItemGrade(news, league.League))
            return;

        chats.Announce(news, grade, language => string.Format(null, words[(int)language], user.UserName, names[language]));
    }
}
