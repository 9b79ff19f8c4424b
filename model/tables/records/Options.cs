namespace GameStruct;

public sealed class EquipmentEnhancementProbData
{
    [Column("step")] public int Step;
    [Column("enhancement_prob")] public int Prob;
}

public sealed class EquipmentUpgradeAbilityData
{
    [Column("data_id")] public int Id;
    [Series(100, "e_{0}")] public List<double> EquipValueList = [];
    [Series(100, "h_{0}")] public List<double> HoldingValueList = [];
}

public sealed class EquipmentCollectionUpgradeAbilityData
{
    [Column("data_id")] public int Id;
    [Series(100, "level_{0}")] public List<double> AbilityValueList = [];
}

public sealed class TattooData
{
    [Column("type")] public TattooType Type;
    [Column("data_id")] public int Id;
    [Column("ability")] public AbilityType AbilityType;
    [Series(6, "grade_{0}_min")] public List<int> GradeMinValueList = [];
    [Series(6, "grade_{0}_max")] public List<int> GradeMaxValueList = [];
}

public sealed class BaguaData
{
    [Column("page")] public int Page;
    [Column("data_id")] public int Id;
    [Column("open_grade")] public ItemGrade OpenGrade;
    [Column("ability")] public AbilityType AbilityType;
    [Series(6, "grade_{0}_min")] public List<int> GradeMinValueList = [];
    [Series(6, "grade_{0}_max")] public List<int> GradeMaxValueList = [];
}

public sealed class AssistOptionData
{
    [Column("data_id")] public int Id;
    [Column("ability")] public AbilityType AbilityType;
    [Series(6, "grade_{0}")] public List<int> GradeValueList = [];
}
