using GameStruct;
using Kestrune;
using Tests.Client;

namespace Bench.Rules;

/// <summary>Measures the computation of battle values for a hero with every kind of growth.</summary>
static class BattleValuesBench
{
    public static void Run()
    {
        using var rich = new RichPlayer();
        rich.Begin();
        Grow(RichPlayer.Data, RichPlayer.Storage);
        var (calculator, hero, formula) = (new BattleParameterCalculator(), RichPlayer.Player.GetMainHero()!, new BattleFormula());
        Measure("battle values", () => calculator.Calculate(hero, RichPlayer.Storage, null));
        Measure("battle values with their breakdown", () => calculator.Calculate(hero, RichPlayer.Storage, formula));
        Measure("reward rates", RichPlayer.Player.updateAbilityOption);
    }

    static void Measure(string what, Action action)
    {
        Report.Line(what, $"{Report.Time(action, calls: 5_000) * 1000:0.0} µs");
        Report.Line("  garbage", $"{Report.Garbage(action):N0} bytes");
    }

    static void Grow(CommonData data, PropertyStorage storage)
    {
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            foreach (var piece in data.GetEquipmentData(type, CreatureType.KNIGHT)!)
                storage.AddEquipment(new() { Type = type, CreatureType = CreatureType.KNIGHT, DataId = piece.Id, EnhancementStep = 50 });
        }

        for (var id = 1; id <= data.GetTrainingInfoDataCount(); id++)
            storage.AddTraining(new() { DataId = id, Level = 1 });
        foreach (var medal in data.GetMedalInfoDatas(MedalType.NORMAL))
            storage.AddMedal(new() { Type = (byte)MedalType.NORMAL, AbilityType = (byte)medal.AbilityType, Level = 10 });
        foreach (var artifact in data.GetArtifactInfoDatas())
            storage.AddArtifact(new() { AbilityType = (byte)artifact.AbilityType, Level = 10 });
        foreach (var pet in data.GetPetDatas())
            storage.AddPet(new() { DataId = pet.Id, Level = 10 });
        storage.UpdateTattooPage(2);
        storage.UpdateBaguaPage(3);
        for (var page = 0; page < 3; page++)
        {
            foreach (var row in data.GetTattooDatas(TattooType.NORMAL))
                storage.AddTattoo(TattooType.NORMAL, page, new() { DataId = row.Id, AbilityValue = 5 });
        }

        for (var page = 0; page < 4; page++)
        {
            foreach (var row in data.GetBaguaDatas(page) ?? [])
                storage.AddBagua(page, new() { DataId = row.Id, AbilityValue = 5 });
        }
    }
}
