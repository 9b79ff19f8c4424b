using Engine;
using GameStruct;
using Kestrune;
using Tests.Client;
using Logins = Server.Rules.Logins;
using Newcomer = Server.Rules.Newcomer;

namespace Tests.Content.Balance;

/// <summary>
/// A simulated new player, with the real rules and the real battle, only faster. Between two visits the clock jumps.
/// </summary>
public sealed class SimulatedPlayer : IDisposable
{
    /// <summary>The seconds until the next fight is offered, until its button is pressed, and for spending what was earned.</summary>
    const float OfferSeconds = 2.4f, HandSeconds = 1, ShopSeconds = 10;

    /// <summary>After the second lost challenge of a visit, easier opponents follow until the battle power has grown by this factor.</summary>
    const double Growth = 1.05;

    const int FightsBetweenShopping = 5, AsHighAsMayBe = 10;

    /// <summary>
    /// After the first visit, only one of this many fights against easy opponents is played, and the others are rewarded without a fight. The rewards
    /// of trials are measured again after this many days.
    /// </summary>
    const int AlikeFights = 30, AlikeDays = 5;

    readonly BattleGround ground;
    readonly Habit habit;
    readonly Spending spending;
    readonly Queue<(BattleContentsType Type, int Id)> errands = [];
    List<(int Entries, string Name, double Seconds, RewardData Reward)> trials = [];
    readonly DateTime start;
    DateTime leave;
    int sinceShopping;
    double wantedPower;
    bool hasLost, isRepeating;

    public SimulatedPlayer(Habit habit, Head head, int seed)
    {
        (this.habit, ground) = (habit, new(seed));
        var account = Newcomer.Make("Rowan", new(2026, 5, 4, 12, 0, 0));
        (account.UserProp.UserNo, account.UserProp.Gold, account.UserProp.Diamond) = (7, Logins.StartGold, Logins.StartDiamonds);
        ground.Enter(account, seed);
        start = Now;
        Seen = new(start);
        leave = start + Habit.FirstVisit;
        spending = new(habit, head, Books = new());
        DataGame.Instance.ClientStoredData.AutoSkill = true;
        Player.BattleResultEvent += Note;
    }

    public static int Stage => Player.Instance.UserProperty.MaxStageNo;
    public TimeSpan Age => Now - start;
    public Books Books { get; }

    /// <summary>The statistics of the challenges since the last reset.</summary>
    public Figures Seen { get; private set; }

    DateTime Now => ground.Clock.Now.DateTime;

    public void PlayUntil(TimeSpan age)
    {
        while (Age < age)
        {
            if (Now >= leave)
            {
                Sleep(start + age);
                continue;
            }

            ground.Clock.Now += TimeSpan.FromSeconds(1 / 60.0);
            Game.Step();
        }
    }

    public void ResetFigures() => Seen = new(Seen.LastStep);

    public void Dispose()
    {
        Player.BattleResultEvent -= Note;
        ground.Dispose();
    }

    /// <summary>Moves the clock to the next visit, or to the given time if that comes first.</summary>
    void Sleep(DateTime until)
    {
        var (begin, length) = habit.After(Now);
        if (begin > until)
        {
            ground.Clock.Now += until - Now;
            return;
        }

        ground.Clock.Now += begin - Now;
        // In the game, the login sets it.
        typeof(Player).GetProperty(nameof(Player.LastUpdatedTime))!.SetValue(Player.Instance, leave);
        leave = begin + length;
        DataServer.Instance.SetServerTime(Now);
        Player.Instance.RemoveExpired(Now);
        Books.Under("time away", Player.Instance.GiveOfflineReward);
        errands.Enqueue((BattleContentsType.PROMOTION, 0));
        if (habit.Interest != Interest.Nothing)
            LookAround();
        spending.Spend();
        (wantedPower, hasLost) = (0, false);
        Battle.Instance.RankerChallenge = true;
    }

    void LookAround()
    {
        Rounds.Bless();
        Books.Under("mails", Rounds.ReadMails);
        Books.Under("followers", Rounds.SendFollowers);
        if (!Player.Instance.IsAttendanceAvailable())
            return;

        Rounds.Go(Books);
        Books.Under("dungeons", static () =>
        {
            foreach (var dungeon in DataGame.Instance.CommonData.GetDungeonDatas())
                Player.Instance.SweepDungeon(dungeon.RegionId, ContentEntry.Dungeon.Left(dungeon.RegionId), consumeQuota: true);
        });
        if (habit.Interest != Interest.Everything)
            return;

        Rounds.Compete(Books);
        if (trials.Count == 0 || (int)Age.TotalDays % AlikeDays == 0)
            trials = [.. Trials.Visit()];
        foreach (var (entries, name, _, reward) in trials.Where(static trial => !trial.Name.StartsWith("dungeon", StringComparison.Ordinal)))
            Books.Under(name.Split(' ')[0], () => Player.Instance.GiveReward(reward.ItemType, reward.DataId, reward.Value * entries));
    }

    void Note(BattleResult result, int before, int after, List<RewardData> rewards)
    {
        var (battle, won) = (Battle.Instance, result == BattleResult.WIN);
        if (battle.RankerChallenge)
            Seen.Add(won, battle.TimeLimit - battle.PassedTime);
        if (after > before)
        {
            Seen.Climb(Now);
            // In the game, the server sends the rating.
            Player.Instance.Storage.UpdateRating(after);
        }

        var pause = OfferSeconds + HandSeconds;
        if (!won || (++sinceShopping >= FightsBetweenShopping && !isRepeating))
        {
            sinceShopping = 0;
            pause += spending.Spend() ? ShopSeconds : 0;
        }

        Player.Instance.DoQuest(AchievementDataId.DAILY_PLAY_TIME, (int)(pause + battle.TimeLimit - battle.PassedTime));
        ChooseRivals(challengeLost: battle.RankerChallenge && !won);
        if (isRepeating)
            return;

        if (won && !battle.RankerChallenge)
            Repeat(battle.BattleContentsData, battle.TimeLimit - battle.PassedTime + pause);
        if (errands.TryDequeue(out var errand))
            battle.ChallengeBoss(errand.Type, errand.Id);
        else
            battle.GoLeagueBattle(pause);
    }

    void Repeat(BattleContentsData fight, double seconds)
    {
        isRepeating = true;
        for (var i = 1; i < AlikeFights && Age > Habit.FirstVisit && Now < leave && !Battle.Instance.RankerChallenge; i++)
        {
            ground.Clock.Now += TimeSpan.FromSeconds(seconds);
            Player.Instance.UpdateLeagueBattleResult(fight, BattleResult.WIN, 0);
        }

        isRepeating = false;
    }

    /// <summary>Decides whether the next fight is a challenge or against an easier opponent. The first league has only challenges.</summary>
    void ChooseRivals(bool challengeLost)
    {
        var (battle, player) = (Battle.Instance, Player.Instance);
        var power = player.UserProperty.BattlePower;
        if (challengeLost && hasLost && player.GetCurrentLeague() > LeagueType.LEAGUE_IRON)
        {
            wantedPower = power * Growth;
            player.ChangeCurrentLanguage(AsHighAsMayBe);
        }

        hasLost |= challengeLost;

        battle.RankerChallenge = power >= wantedPower && Stage < DataGame.Instance.CommonData.MaxStageNo;
    }
}
