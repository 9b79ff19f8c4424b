using GameStruct;

namespace Bench.Balance;

/// <summary>A player's days: fights, absences, the gifts of the day, and when he spends what he has.</summary>
sealed class Life(CommonData game, Habit habit, Random chance)
{
    const double Hour = 3600, Day = 24 * Hour, BetweenFights = 5, Farming = 45, MostFarming = 2 * Hour, LooksIn = Hour;
    const int LossesUntilFarming = 3;

    readonly Purse purse = new(game, chance);
    double time, spent, farmUntil, lastStep, farming = Farming;
    int losses, fights, lost, day = -1;
    double seconds;

    public Hero Hero => purse.Hero;
    public int Stage { get; private set; } = 1;
    public double GoldEarned => purse.GoldEarned;
    public double DiamondsEarned => purse.DiamondsEarned;
    public int Quest => purse.Quest;

    /// <summary>Of fights for the next stage since the last look.</summary>
    public double FrontierSeconds => seconds / Math.Max(1, fights);
    public double FrontierLost => lost / (double)Math.Max(1, fights);

    /// <summary>The longest time without a new stage since the last look.</summary>
    public double LongestWait { get; private set; }

    public void ResetFigures() => (seconds, fights, lost, LongestWait) = (0, 0, 0, 0);

    public void PlayUntil(double end)
    {
        Hero.Update();
        while (time < end)
        {
            if (!habit.IsPlaying(time))
            {
                Rest();
                continue;
            }

            if ((int)(time / Day) != day)
            {
                day = (int)(time / Day);
                purse.StartDay(day, Stage);
            }

            time += BetweenFights + Battle();
            if (habit.IsAtScreen(time) || time - spent > LooksIn)
            {
                purse.Spend(Stage, time);
                spent = time;
            }
        }
    }

    double Battle()
    {
        var challenge = time >= farmUntil && Stage < game.MaxStageNo;
        var opponent = challenge ? Stage + 1 : Math.Max(1, chance.Next(Math.Max(1, Stage - 20), Stage + 1));
        var row = game.GetBattleContentsData(opponent);
        var (won, duration) = Fight.Run(Hero, row, Burst(opponent), chance);
        purse.Earn(row, won ? 1 : game.GetRuleServer("PVP_LOSE_REWARD_RATIO"));
        if (won)
            purse.Win();
        if (!challenge)
            return duration;

        (fights, lost, seconds) = (fights + 1, lost + (won ? 0 : 1), seconds + duration);
        if (won)
        {
            LongestWait = Math.Max(LongestWait, time - lastStep);
            (Stage, losses, lastStep, farming) = (Stage + 1, 0, time, Farming);
            purse.Climb(Stage);
        }
        else if (++losses >= LossesUntilFarming)
        {
            (losses, farming) = (0, Math.Min(MostFarming, 2 * farming));
            farmUntil = time + farming;
        }

        return duration;
    }

    /// <summary>What an opponent's skills take together, once each.</summary>
    double Burst(int stage) => game.GetDummyInfoByIndex(stage - 1)!.SkillList.Where(static id => id > 0)
        .Sum(id => Hero.Cast(game, id, game.GetLeague(stage)!.MaxSkillGranscendenceLevel).Damage);

    /// <summary>Away from the game: a fight's worth for every minute, up to a limit.</summary>
    void Rest()
    {
        var left = time;
        while (!habit.IsPlaying(time))
            time += 60;
        var minutes = Math.Min(time - left, game.GetRuleServer("MAX_OFFLINE_REWARD_TIME") * Hour) / 60;
        purse.Earn(game.GetBattleContentsData(Math.Max(1, Stage - 15)), minutes);
        purse.ReceiveDiamonds(minutes >= 50 ? minutes * 0.1 * game.GetAchievementData(21, 0)!.Reward.Value : 0);
        purse.Spend(Stage, time);
    }
}
