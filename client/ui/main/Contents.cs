namespace Kestrune;

/// <summary>Contents are parts of the game that open when the player reaches a certain stage. Rules in the tables set the stages.</summary>
static class Contents
{
    public static int OpensAt(string rule) => (int)DataGame.Instance.CommonData.GetRuleServer(rule);

    public static bool IsOpen(string rule) => Player.Instance.UserProperty.MaxStageNo >= OpensAt(rule);

    /// <summary>"Opens in the Iron League, rank 7"</summary>
    public static string Condition(string rule) => Condition(OpensAt(rule));

    public static string Condition(int stage, string alias = "TEXT_SPECIAL_OPEN_CONDITION") =>
        DataGame.Instance.CommonData.GetLeague(stage) is not { } league ? "" : DataText.Instance.GetTextValue(
            alias, DataGame.Instance.GetLeagueName(league.DataId), DataText.Instance.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(stage)));
}

/// <summary>Lies over a screen until its content opens, and says when that is.</summary>
public sealed class ContentsLock : Component
{
    Node locked = null!;
    Image icon = null!;
    Text openCondition = null!;
    int shownFor = -1;

    public string Rule { get; set; } = "";

    protected override void Visible() => Show();

    protected override void Frame()
    {
        if (shownFor != Player.Instance.UserProperty.MaxStageNo)
            Show();
    }

    void Show()
    {
        shownFor = Player.Instance.UserProperty.MaxStageNo;
        locked.ActiveSelf = Rule != "" && !Contents.IsOpen(Rule);
        if (!locked.ActiveSelf || DataGame.Instance.CommonData.GetLeague(Contents.OpensAt(Rule)) is not { } league)
            return;

        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league.IconImg);
        openCondition.Value = Contents.Condition(Rule);
    }
}
