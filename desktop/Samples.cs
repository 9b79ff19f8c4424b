using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>Fills the gallery's pages with sample data, and brings the game behind them into a suitable state.</summary>
static class Samples
{
    public const int Far = 132;

    public static CommonData Tables => DataGame.Instance.CommonData;
    public static Node Hud => Game.Scenes.Find("Canvas Main")!.Find("CanvasMain")!;
    public static Node World => Game.Scenes.Find("Canvas World")!;
    static Node Menu => Game.Scenes.Find("Canvas Main")!.Find("MainMenu")!;
    static UserProperty User => Player.Instance.UserProperty;

    public static string Words(string alias, params object[] values) =>
        values.Length == 0 ? DataText.Instance.GetText(alias) : DataText.Instance.GetTextValue(alias, values);

    public static void Say(Node page, string path, string text) => At(page, path).Get<Text>()!.Value = text;

    public static void Paint(Node page, string path, string picture) => Paint(page, path, Game.Pictures.Find(picture));

    public static void Paint(Node page, string path, Sprite? picture) => At(page, path).Get<Image>()!.Sprite = picture;

    public static void Show(Node page, string path, bool shown = true) => At(page, path).ActiveSelf = shown;

    static Node At(Node page, string path) => page.Find(path) ?? throw new KeyNotFoundException($"{page} has no {path}");

    /// <summary>Gives the player the progress and belongings of the fifth league.</summary>
    public static void Grow()
    {
        (User.UserName, User.Gold, User.Diamond, User.MaxStageNo, User.CurrentLeagueNo, User.CountryCode) = ("Rowan", 8.24e7, 12_450, Far, 4, "GB");
        Player.Instance.Storage.UpdateMaxStage(Far);
        Player.Instance.Storage.AddAchievement(new() { Id = (int)AchievementDataId.TUTORIAL_ALL_QUEST_FINISHED });
        if (Player.Instance.GetMainHero() is { Level: < 100 } hero)
        {
            Player.Instance.Storage.AddHeroLevel(CreatureType.KNIGHT, hero.DataId, 146);
            var exp = Tables.GetLevelTotalEXP(hero.Level) + Tables.GetLevelRequireEXP(hero.Level + 1) * 0.743;
            Player.Instance.Storage.SetHeroExp(CreatureType.KNIGHT, hero.DataId, exp);
        }

        foreach (var (slot, skill) in new short[] { 4, 12, 19, 27, 41 }.Index())
        {
            Player.Instance.UpdateSkillCount(CreatureType.KNIGHT, skill, 3);
            Player.Instance.Storage.UpdateActionSkillDeckSlot(0, slot, skill);
        }

        for (var grade = 0; grade < 5; grade++)
        {
            if (Player.Instance.Storage.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, Weapon(grade)) is { EnhancementStep: > 0 })
                continue;

            Player.Instance.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, Weapon(grade), 14 - 3 * grade, eventTrigger: true);
            Player.Instance.Storage.UpdateEquipmentStep(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, Weapon(grade), 41 - 9 * grade);
        }

        if (Player.Instance.GetStatLevel(StatType.HP) < 2000)
        {
            Player.Instance.Storage.UpdateSP(CreatureType.KNIGHT, 5100);
            foreach (var (stat, level) in new[] { (StatType.STR, 2400), (StatType.HP, 2400), (StatType.CRI, 300) })
                Player.Instance.UpgradeStat(stat, level);
        }

        GrowUp();
        Player.Instance.StartTraining(4);
        Player.Instance.ChangeSkillDeck(1);
        Player.Instance.ChangeSkillDeck(0);
        User.BattlePower = 3.46e6;
        Say(Hud, "TopFrame/Plate/Name", User.UserName);
        Paint(Hud, "TopFrame/Plate/Portrait/League", "UI_LeagueIcon/" + Tables.GetLeague(Far)!.IconImg);
    }

    /// <summary>Gives the player pets, training, medals and so on, mostly at middle levels.</summary>
    static void GrowUp()
    {
        var state = Player.Instance.Storage;
        if (state.GetPet(1) != null)
            return;

        foreach (var alias in new[] { "ITEM_ETHER_STONE", "ITEM_KARMA_STONE", "ITEM_BLOOD_SOTNE" })
            Player.Instance.UpdateItem(ItemType.GROCERY, Tables.GetGroceryData(alias)!.Id, 1284, 0);
        foreach (var (i, level) in new short[] { 24, 31, 8 }.Index())
            state.AddPet(new() { DataId = i + 1, Level = level, EquipState = (byte)(i == 1 ? 1 : 0) });
        foreach (var (i, level) in new short[] { 50, 50, 12, 7 }.Index())
            state.AddTraining(new() { DataId = i + 1, Level = level });
        foreach (var (i, medal) in Tables.GetMedalInfoDatas(MedalType.NORMAL).Take(5).Index())
        {
            state.AddMedal(new()
            {
                Type = (byte)MedalType.NORMAL,
                AbilityType = (byte)medal.AbilityType,
                Level = (short)Math.Min(medal.MaxLevel, 112 - 23 * i),
            });
        }

        foreach (var (i, elixir) in Tables.GetElixirInfoDatas(ElixirType.NORMAL).Take(4).Index())
        {
            state.AddElixir(new()
            {
                ElixirType = (byte)ElixirType.NORMAL,
                CreatureType = (byte)CreatureType.KNIGHT,
                AbilityType = (byte)elixir.AbilityType,
                Level = (short)Math.Min(elixir.MaxLevel, 36 - 9 * i),
            });
        }

        foreach (var (i, artifact) in Tables.GetArtifactInfoDatas().Take(6).Index())
        {
            state.AddArtifact(new()
            {
                AbilityType = (byte)artifact.AbilityType,
                Level = (short)(i == 3 ? artifact.MaxLevel : 41 - 7 * i),
                Count = (i + 2) % 4,
            });
        }

        foreach (var (i, count) in "14 9 22 7 5 3 11 2 1 4".Split(' ').Select(int.Parse).Index())
            state.AddRing(new() { DataId = i + 1, Count = count });
        foreach (var (i, count) in new short[] { 1250, 3120, 640, 90 }.Index())
        {
            state.AddAchievement(new()
            {
                Id = (int)AchievementDataId.DRAW_REWARD_WEAPON + i,
                SubId = 1,
                RepeatCount = count,
                Finished = (byte)REWARD_STATE.COMPLETED,
            });
        }

        state.AddRingCollection(new() { DataId = 1, Level = 2 });
        foreach (var (i, sword) in Tables.GetDimensionSwordInfoDatas(DimensionSwordType.DIMENSION_SWORD_FIRE)!.Take(2).Index())
            state.AddDimensionSword(new() { Type = (byte)sword.Type, DataId = (short)sword.Id, Level = (short)(17 - 8 * i) });
        foreach (var (i, tattoo) in Tables.GetTattooDatas(TattooType.NORMAL).Index())
        {
            state.AddTattoo(TattooType.NORMAL, 0, new()
            {
                Type = 1,
                DataId = i + 1,
                Grade = GradeAt(i),
                AbilityValue = tattoo.GradeMaxValueList[5 - i],
                Locked = (byte)(i % 2),
            });
        }

        foreach (var (i, star) in Tables.GetBaguaDatas(0)!.Take(6).Index())
        {
            state.AddBagua(0, new()
            {
                DataId = i + 1,
                Grade = GradeAt(i),
                AbilityValue = star.GradeMaxValueList[5 - i],
                Locked = (byte)(i == 0 ? 1 : 0),
            });
        }

        foreach (var (i, option) in Tables.GetAssistOptionDatas().Take(5).Index())
        {
            state.AddAssistOption(0, new()
            {
                SlotIndex = (byte)i,
                DataId = option.Id,
                Grade = GradeAt(i),
                AbilityValue = option.GradeValueList[5 - i],
                Locked = (byte)(i == 0 ? 1 : 0),
            });
        }

        // The best first.
        static short GradeAt(int i) => (short)(4 * (5 - i));
    }

    public static int Weapon(int grade) => Player.GetEquipmentIdForHeroType(CreatureType.KNIGHT, grade, EquipmentType.MAIN_WEAPON, oneHand: true);

    public static void Await(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
            Game.Step();
    }

    public static void Await(Func<bool> happens, int most)
    {
        for (var frame = 0; frame < most && !happens(); frame++)
            Game.Step();
    }

    /// <summary>Runs the game until the choice of the next fight appears.</summary>
    public static void Rest() => Await(static () => World.Find("BattleMode")!.Active, 2400);

    /// <summary>Runs the game into a fight, up to a moment at which the picture will show a hit.</summary>
    public static void Fight(bool isNew)
    {
        Menu.ActiveSelf = false;
        if (!isNew)
            Grow();
        Battle.Instance.GoLeagueBattle(0);
        Await(60);
        Await(static () => Battle.Instance.InBattle, 1200);
        if (isNew)
            return;

        Await(180);
        AwaitBlow();
        Await(AwaitBlow() - Gallery.FramesEach + 20);
    }

    static int AwaitBlow()
    {
        var before = Battle.Instance.GetHitPoints(BattleUnit.EnemySide).Left;
        var frames = 0;
        Await(() => frames++ > 0 && Battle.Instance.GetHitPoints(BattleUnit.EnemySide).Left < before, 300);
        return frames;
    }

    /// <summary>The main menu, open at one of its sub menus.</summary>
    public static Node OpenMenu(Node page, UIMainMenu.MenuType type, int sub, bool isNew = false)
    {
        page.ActiveSelf = false;
        Fight(isNew);
        Menu.ActiveSelf = true;
        Menu.Get<UIMainMenu>()!.ChangeMenu(type);
        Game.Step();
        Menu.Find($"Board/SubMenus/Sub{sub + 1}")!.Get<Button>()!.Click();
        Game.Step();
        return Menu.Find("Board/Panel/Frames")!;
    }
}
