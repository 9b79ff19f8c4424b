using static GameStruct.PropertySyncType;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The player's hero with figure, name, league and battle values.</summary>
public sealed class CharacterInfo : StatePopup
{
    /// <summary>The tutorial quest from which on the player is asked for a review.</summary>
    const AchievementDataId ReviewFrom = AchievementDataId.TUTORIAL_CHECK_LEAGUE_SCORE + 1;

    Image badgeOfRank = null!;
    Text leagueText = null!;
    Text battlePowerText = null!;
    Text userNameText = null!;
    Button btnLeagueInfo = null!;
    Button btnUserNameModification = null!;
    CharacterBattleParameter battleParamter = null!;
    Node leagueInfoPopup = null!;
    Node changeNickNamePopup = null!;
    Button[] doors = [];

    /// <summary>The windows that the buttons in <c>doors</c> open, in the same order.</summary>
    Node[] rooms = [];

    public enum MenuType { BATTLE_PARAMETER, APPEARANCE, BATTLE_RECORD }

    public Button BtnLeagueInfo => btnLeagueInfo;
    public Button BtnUserNameModification => btnUserNameModification;

    protected override PropertySyncType[] Reads => [USER, HERO, EQUIPMENT, COSTUME];

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);

    protected override void Built()
    {
        On(btnLeagueInfo, showLeagueInfo, "SOUND_EFFECT_POPUP");
        On(btnUserNameModification, changeUserName);
        foreach (var (i, door) in doors.Index())
            On(door, () => rooms[i].ActiveSelf = true);
    }

    void showLeagueInfo() => leagueInfoPopup.ActiveSelf = true;
    void changeUserName() => changeNickNamePopup.ActiveSelf = true;

    protected override void updateItemList()
    {
        var (user, texts) = (Player.Instance.UserProperty, DataText.Instance);
        var league = Player.Instance.GetCurrentLeagueId();
        badgeOfRank.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", Tables.GetLeagueByDataId(league)?.IconImg ?? "");
        var rank = texts.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(user.MaxStageNo));
        leagueText.Value = $"{DataGame.Instance.GetLeagueName(league)} {rank}";
        userNameText.Value = Player.Instance.UserName;
        battlePowerText.Value = Battle.Instance.TotalBattlePower.ToDamageString();
        battleParamter.UpdateItemList();
    }

    protected override void Leave()
    {
        base.Leave();
        if (RatingPopup.Shown == 0 && Player.Instance.GetCurrentTutorialQuestId() >= ReviewFrom)
            RatingPopup.showRatingPopup();
    }
}
