using Engine.Tweens;

namespace Kestrune;

/// <summary>How a league battle ended, and what it paid.</summary>
public sealed class BattleResultPopup : Component
{
    const int FirstSeries = 3;

    Node victoryTitle = null!;
    Node defeatTitle = null!;
    Node drawTitle = null!;
    Text rating = null!;
    Text consecutiveVictoryMessage = null!;
    RewardList itemList = null!;

    /// <param name="prevRating">The highest stage before the fight.</param>
    /// <param name="currentRating">The same after it.</param>
    public void SetData(BattleResult result, int prevRating, int currentRating, List<RewardData> rewardList)
    {
        rating.Value = $"[ {DataText.Instance.GetText("TEXT_RATING_CHANGED")} ] {Step(prevRating, currentRating)}";
        var wins = Battle.Instance.NumberOfConsecutiveWins;
        consecutiveVictoryMessage.Value = wins >= FirstSeries ? DataText.Instance.GetTextValue("TEXT_CONSECUTIVE_KILL_MESSAGE", wins) : "";
        itemList.Show(rewardList);
        victoryTitle.ActiveSelf = result == BattleResult.WIN;
        defeatTitle.ActiveSelf = result == BattleResult.LOSE;
        drawTitle.ActiveSelf = result == BattleResult.DRAW;
    }

    // Each league counts its ranks anew. After a promotion the stage's name is shown, as "Rank 1 -> Rank 30" would look like a loss.
    static string Step(int from, int to) =>
        from == to ? Rank(to)
        : DataGame.Instance.CommonData.GetLeague(from) == DataGame.Instance.CommonData.GetLeague(to) ? $"{Rank(from)} -> {Rank(to)}"
        : DataGame.Instance.GetStageName(to);

    static string Rank(int stage) => DataText.Instance.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(stage));
}

/// <summary>The new rank, and the diamonds that it brought.</summary>
public sealed class BossKillReward : Component
{
    Text title = null!;
    Text rewardValue = null!;

    protected override void Visible()
    {
        var stage = Player.Instance.UserProperty.MaxStageNo;
        var tables = DataGame.Instance.CommonData;
        var most = (long)tables.GetRuleServer("BOSS_KILL_MAX_DIAMOND_REWARD_VALUE");
        var diamonds = Math.Min(stage * (long)tables.GetRuleServer("BOSS_KILL_DIAMOND_REWARD_VALUE"), most);
        title.Value = DataText.Instance.GetTextValue("TEXT_BOSS_KILL_REWARD", Player.Instance.GetLeagueRank(stage));
        rewardValue.Value = DataText.Instance.GetTextValue("TEXT_DIAMOND_COUNT", diamonds);
    }
}

/// <summary>Announces a promotion to a new league, once for each league while the game runs.</summary>
public sealed class LeaguePromotionPopup : Component
{
    readonly HashSet<int> _leagueIdList = [];
    Node titleFrame = null!;
    Image prevLeagueIcon = null!;
    Image currentLeagueIcon = null!;
    Text prevLeagueName = null!;
    Text currentLeagueName = null!;
    Sequence? _seq;

    public void SetData(int prevStageNo, int currentStageNo)
    {
        var tables = DataGame.Instance.CommonData;
        if (tables.GetLeague(prevStageNo) is not { } prev || tables.GetLeague(currentStageNo) is not { } current ||
            !_leagueIdList.Add(current.DataId))
        {
            Node.ActiveSelf = false;
            return;
        }

        var group = Get<Group>()!;
        group.Alpha = 1;
        _seq?.Kill();
        _seq = new Sequence().Wait(1.8f).Append(group.FadeTo(0, 0.3f)).Call(() => Node.ActiveSelf = false).Play();

        var isNewTier = prev.League != current.League;
        titleFrame.ActiveSelf = isNewTier;
        DataGame.CreateEffectFromObjectPool(isNewTier ? titleFrame : currentLeagueIcon.Node, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
        SoundManager.Instance.PlaySFX(isNewTier ? "SOUND_SFX_FANFARE_2" : "SOUND_SFX_FANFARE");
        new Sequence().Swell(currentLeagueIcon.Node, 1.4f, 0.16f).Play(this);
        (prevLeagueIcon.Sprite, prevLeagueName.Value) = (IconOf(prev), DataGame.Instance.GetLeagueName(prev.DataId));
        (currentLeagueIcon.Sprite, currentLeagueName.Value) = (IconOf(current), DataGame.Instance.GetLeagueName(current.DataId));
    }

    internal static Sprite? IconOf(LeagueData league) => ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league.IconImg);

    protected override void Hidden() => _seq?.Kill();
}

/// <summary>The list of all leagues.</summary>
public sealed class LeagueInfoPopup : PopupBase
{
    RowList list = null!;

    protected override void Built()
    {
        updateItemList();
        Player.Instance.DoQuest(AchievementDataId.TUTORIAL_CHECK_LEAGUE_SCORE, 1);
    }

    void updateItemList() =>
        list.Show<LeagueRow, LeagueData>(DataGame.Instance.CommonData.GetLeagueDatas(), static (row, league) => row.Show(league));
}

public sealed class LeagueRow : Component
{
    Image icon = null!;
    Text leagueName = null!;
    Text rating = null!;

    public void Show(LeagueData league)
    {
        icon.Sprite = LeaguePromotionPopup.IconOf(league);
        leagueName.Value = DataGame.Instance.GetLeagueName(league.DataId);
        rating.Value = $"Rank {league.StartingRank} ~ {league.LastRank}";
    }
}
