using GameStruct;
using static GameStruct.GuildJoinType;

namespace Server.Rules;

/// <summary>Guilds that are led by bots, so that players find guilds to join and to compete with from the first day.</summary>
sealed class GuildBots(World world, GuildHall hall)
{
    /// <summary>How long a bot waits before it answers an application, and how often the server looks for applications.</summary>
    static readonly TimeSpan Thinks = TimeSpan.FromSeconds(20), Looks = TimeSpan.FromSeconds(5);

    /// <summary>The range of a bot's score on a floor of the tower, out of 100: high enough that two players alone don't lead a floor.</summary>
    const int FewestKills = 50, MostKills = 90;

    /// <summary>The strongest bot leads the first guild, the next one the second, and so on.</summary>
    static readonly (string Name, short Emblem, GuildJoinType Join, string Introduction, string Notice)[] All =
    [
        ("Bell Ringers", 4, JOIN_PERMISSION, "Up with the first bell, every day.", "Raid first, breakfast after."),
        ("Scales and Tails", 11, JOIN_PERMISSION, "We feed the dragons. Mostly.", "Whoever borrowed the big ladle: the dragon wants it back."),
        ("The Long Table", 5, JOIN_FREE, "Bread, soup and a raid every evening.", "There is always one more chair."),
        ("Lucky Clovers", 22, JOIN_FREE, "Beginners welcome, mistakes too.", "Nobody is too small for the tower. Try the first floor."),
        ("Green Thumbs", 17, JOIN_FREE, "Slow and steady grows the hedge.", "Water the hedge, hit the dragon, in any order."),
        ("Night Owls", 7, JOIN_PERMISSION, "Awake when the others snore.", "The kettle is on until three."),
        ("Rusty Spoons", 8, JOIN_FREE, "Our swords are at the smith's.", "Spoon training as usual, behind the stables."),
        ("Third Floor", 13, JOIN_PERMISSION, "We climb. Ask us about the stairs.", "Bring ropes. And plasters."),
        ("Moss and Stone", 20, JOIN_FREE, "Quiet people, heavy hammers.", "Please knock softly."),
        ("River Otters", 9, JOIN_PERMISSION, "Swim first, ask later.", "Towels belong on the hooks!"),
        ("Odd Socks", 14, JOIN_FREE, "Everyone has lost something.", "Found: one sock, left."),
        ("Sunday Knights", 16, JOIN_PERMISSION, "No hurry, no worry, some dragons.", "See you on Sunday, or whenever."),
    ];

    DateTime looked;

    /// <summary>True if applications have to be answered. Looks into the database only every few seconds.</summary>
    public bool HaveLetters
    {
        get
        {
            if ((world.Now - looked).Duration() < Looks)
                return false;

            looked = world.Now;
            return Letters.Count > 0;
        }
    }

    List<(long GuildNo, long UserNo)> Letters => world.Guilds.WaitingForBots(world.Now - Thinks);

    /// <summary>Creates the guilds. Does nothing if there are no bots or the tables have no guild levels.</summary>
    public void Settle()
    {
        var bots = world.Accounts.Bots;
        if (world.Data.GetGuildLevelData(1) is not { MaxMember: var most })
            return;

        for (var i = 0; i < Math.Min(All.Length, bots.Count); i++)
        {
            var (name, emblem, join, introduction, notice) = All[i];
            var level = (byte)(1 + (All.Length - 1 - i) / 3);
            var guild = new GuildProperty
            {
                GuildName = name,
                GuildLevel = level,
                GuildContribution = GuildHall.ContributionFor(level),
                EmblemId = emblem,
                JoinType = (byte)join,
                Introduction = introduction,
                Notice = notice,
            };
            hall.Open(bots[i], guild);
            foreach (var userNo in bots.Skip(i).Where(static (_, place) => place > 0 && place % All.Length == 0).Take(most - 1))
                hall.Answer(guild.GuildNo, userNo);
        }

        foreach (var userNo in bots)
            Climb(userNo);
    }

    /// <summary>Answers all applications. Applicants are accepted while there is room.</summary>
    public void Answer()
    {
        foreach (var (guildNo, userNo) in Letters)
            hall.Answer(guildNo, userNo);
    }

    /// <summary>Adds the attendance of all bots for the day that has ended, each at a random time.</summary>
    public void Attend()
    {
        foreach (var userNo in world.Accounts.Bots)
            hall.Attend(userNo, world.Now.Date.AddMinutes(-world.Random.Next(1, 24 * 60)));
    }

    void Climb(long userNo)
    {
        var stage = world.Accounts.Find(userNo)!.User.MaxStageNo;
        foreach (var floor in world.Data.GetDimensionTowerDatas().Where(floor => floor.RegionId * 10 <= stage))
            world.Guilds.SaveTower(userNo, floor.RegionId, world.Random.Next(FewestKills, MostKills));
    }
}
