using Engine;
using GameStruct;
using Kestrune;
using Tests.Client;
using Newcomer = Server.Rules.Newcomer;

namespace Tests.Content.Balance;

/// <summary>
/// A newcomer who plays by the real rules and fights every fight on the real field, only faster. Between two visits the clock jumps,
/// and the time away pays what it pays to everybody.
/// </summary>
public sealed class SimulatedPlayer : IDisposable
{
    /// <summary>Until the next fight is offered, and until a hand has found the button.</summary>
    const float OfferSeconds = 2.4f, HandSeconds = 1, ShopSeconds = 10;

    /// <summary>So many challenges in a row are lost before somebody looks for easier opponents, until he has grown by this share.</summary>
    const int Patience = 2;
    const double Growth = 1.1;

    const int FightsBetweenShopping = 5;

    readonly BattleGround ground = new();
    readonly Habit habit;
    readonly Spending spending;
    readonly DateTime start;
    DateTime leave;
    DateTime lastStep;
    int lostInRow, sinceShopping;
    double wantedPower;

    public SimulatedPlayer(Habit habit, int seed)
    {
        this.habit = habit;
        var account = Newcomer.Make("Rowan", new(2026, 5, 4, 12, 0, 0));
        account.UserProp.UserNo = 7;
        ground.Enter(account, seed);
        start = lastStep = Now;
        leave = start + TimeSpan.FromMinutes(60);
        spending = new(habit.DrawsAndTrains, seed);
        Player.BattleResultEvent += Note;
    }

    public static int Stage => Player.Instance.UserProperty.MaxStageNo;
    public TimeSpan Age => Now - start;

    /// <summary>Of the challenges since they were last reset.</summary>
    public Figures Seen { get; private set; } = new();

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

    public void ResetFigures() => Seen = new();

    public void Dispose()
    {
        Player.BattleResultEvent -= Note;
        ground.Dispose();
    }

    /// <summary>Until the next visit, or until somebody wants to know.</summary>
    void Sleep(DateTime until)
    {
        var (begin, length) = habit.After(Now);
        if (begin > until)
        {
            ground.Clock.Now += until - Now;
            return;
        }

        ground.Clock.Now += begin - Now;
        leave = begin + length;
        Player.Instance.checkContentQuotaExpiredTime();
        Player.Instance.checkAchievementResetTime();
        Player.Instance.GiveOfflineReward();
        spending.Spend();
    }

    void Note(BattleResult result, int before, int after, List<RewardData> rewards)
    {
        var (battle, won) = (Battle.Instance, result == BattleResult.WIN);
        if (battle.RankerChallenge)
        {
            Seen.Add(won, battle.TimeLimit - battle.PassedTime);
            lostInRow = won ? 0 : lostInRow + 1;
        }

        if (after > before)
        {
            Seen.LongestWait = Seen.LongestWait > Now - lastStep ? Seen.LongestWait : Now - lastStep;
            lastStep = Now;
        }

        var pause = OfferSeconds + HandSeconds;
        if (!won || ++sinceShopping >= FightsBetweenShopping)
        {
            sinceShopping = 0;
            pause += spending.Spend() ? ShopSeconds : 0;
        }

        ChooseRivals();
        battle.GoLeagueBattle(pause);
    }

    /// <summary>The first league knows challenges only.</summary>
    void ChooseRivals()
    {
        var (battle, player) = (Battle.Instance, Player.Instance);
        var power = player.UserProperty.BattlePower;
        if (lostInRow >= Patience && player.GetCurrentLeague() > LeagueType.LEAGUE_IRON)
        {
            (wantedPower, lostInRow) = (power * Growth, 0);
            player.ChangeCurrentLanguage(Ladder);
        }

        battle.RankerChallenge = power >= wantedPower;
    }

    /// <summary>More leagues than there are: as high as one may.</summary>
    const int Ladder = 10;
}

/// <summary>How challenges went.</summary>
public sealed class Figures
{
    public int Won { get; private set; }
    public int Lost { get; private set; }
    public double Seconds { get; private set; }
    public TimeSpan LongestWait { get; set; }

    public double Length => Seconds / Math.Max(1, Won + Lost);
    public double LostShare => Lost / Math.Max(1.0, Won + Lost);

    public void Add(bool won, double seconds)
    {
        (Won, Lost) = (Won + (won ? 1 : 0), Lost + (won ? 0 : 1));
        Seconds += seconds;
    }
}
