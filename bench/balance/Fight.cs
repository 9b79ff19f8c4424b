using GameStruct;

namespace Bench.Balance;

/// <summary>One fight against the opponent of a stage, blow by blow.</summary>
static class Fight
{
    const double Approach = 1, TimeLimit = 30;

    public static (bool Won, double Seconds) Run(Hero hero, BattleContentsData stage, double burst, Random chance)
    {
        var (mine, theirs) = (hero.Hp - burst * (1 - hero.Defense), stage.BattleParam.Hp);
        var (myNext, theirNext) = (Approach, Approach + chance.NextDouble() * 0.3);
        var ready = new double[hero.Deck.Length];
        Array.Fill(ready, Approach);
        while (Math.Min(myNext, theirNext) < TimeLimit)
        {
            if (theirNext < myNext)
            {
                mine -= Math.Max(1, stage.BattleParam.Damage * Critical(stage.BattleParam.CriticalProb / 10000,
                    stage.BattleParam.CriticalDamage) * (1 - hero.Defense));
                if (mine <= 0)
                    return (false, theirNext);
                theirNext += 1 / stage.BattleParam.AttackSpeed;
                continue;
            }

            theirs -= hero.Damage * Critical(hero.CriticalProb, hero.CriticalDamage);
            for (var i = 0; i < ready.Length; i++)
            {
                if (ready[i] > myNext)
                    continue;
                theirs -= hero.Deck[i].Damage;
                ready[i] = myNext + hero.Deck[i].Cooltime;
            }

            if (theirs <= 0)
                return (true, myNext);
            myNext++;
        }

        return (false, TimeLimit);

        double Critical(double probability, double factor) => chance.NextDouble() < probability ? factor : 1;
    }
}
