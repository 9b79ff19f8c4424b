using static GameStruct.AbilityType;
using static GameStruct.PropertySyncType;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The player's hero with figure, name, league and battle values.</summary>
public sealed class CharacterInfo : StatePopup
{
    /// <summary>The tutorial quest from which on the player is asked for a review.</summary>
    const AchievementDataId ReviewFrom = AchievementDataId.TUTORIAL_CHECK_LEAGUE_SCORE + 1;

    const double ShortDamage = 10_000, UsualPace = 0.75;

    Image badgeOfRank = null!;
    Text leagueText = null!;
    Text battlePowerText = null!;
    Text userNameText = null!;
    Button btnLeagueInfo = null!;
    Button btnUserNameModification = null!;
    Strengths battleParamter = null!;
    Node leagueInfoPopup = null!;
    Node changeNickNamePopup = null!;
    Button[] doors = [];

    /// <summary>The windows that the buttons in <c>doors</c> open, in the same order.</summary>
    Node[] rooms = [];

    public Button BtnLeagueInfo => btnLeagueInfo;
    public Button BtnUserNameModification => btnUserNameModification;

    protected override PropertySyncType[] Reads => [USER, HERO, EQUIPMENT, COSTUME];

    /// <summary>Writes a battle value or a reward rate as text; null for abilities that are not shown.</summary>
    public static string? ValueOf(AbilityType ability, in BattleParameter hero, AbilityOption rates) => ability switch
    {
        DAMAGE => hero.Damage > ShortDamage ? hero.Damage.ToDamageString() : $"{Math.Truncate(hero.Damage)}",
        HP => hero.Hp.ToDamageString(),
        CRITICAL_DAMAGE => $"{hero.CriticalDamage * 100:N2}%",
        CRITICAL_PROB => $"{hero.CriticalProb * 0.01:N2}%",
        CRITICAL_RESIST => $"{hero.CriticalResist * 0.01:N1}%",
        DEFENSE => $"{hero.Defense * 100:N2}%",
        PENETRATION => $"{hero.Penetration * 100:N0}%",
        ATTACK_SPEED => $"{hero.AttackSpeed * 100 / UsualPace:N1}%",
        SKILL_DAMAGE => $"{hero.SkillDamage * 100 + 100:N0}%",
        GOLD => $"{rates.GoldRewardUp * 100:N0}%",
        EXP => $"{rates.ExpRewardUp * 100:N0}%",
        _ => null,
    };

    protected override void Built()
    {
        On(btnLeagueInfo, () => leagueInfoPopup.ActiveSelf = true, "SOUND_EFFECT_POPUP");
        On(btnUserNameModification, () => changeNickNamePopup.ActiveSelf = true);
        foreach (var (i, door) in doors.Index())
            On(door, () => rooms[i].ActiveSelf = true);
    }

    protected override void Show()
    {
        var (user, texts) = (Player.Instance.UserProperty, DataText.Instance);
        var league = Player.Instance.GetCurrentLeagueId();
        badgeOfRank.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", Tables.GetLeagueByDataId(league)?.IconImg ?? "");
        leagueText.Value = $"{DataGame.Instance.GetLeagueName(league)} {texts.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(user.MaxStageNo))}";
        userNameText.Value = Player.Instance.UserName;
        battlePowerText.Value = Battle.Instance.TotalBattlePower.ToDamageString();
        if (Battle.Instance?.GetCharacter() is { } hero)
            battleParamter.Show(ability => ValueOf(ability, hero.BattleParam, Player.Instance.AbilityOpt));
    }

    protected override void Leave()
    {
        base.Leave();
        if (RatingPopup.Shown == 0 && Player.Instance.GetCurrentTutorialQuestId() >= ReviewFrom)
            RatingPopup.showRatingPopup();
    }
}
