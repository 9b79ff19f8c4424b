namespace GameStruct;

/// <summary>Random boxes. A box gives a reward drawn by weight, which may be another box, or equipment of a drawn grade.</summary>
public sealed partial class CommonData
{
    /// <summary>Limits for boxes inside boxes. Tables come from a server, and a box that contains itself must not crash the game.</summary>
    const int MostBoxesInBoxes = 16;
    const int MostOpenings = 10_000;
    const int GivenUp = -1;

    /// <summary>Returns an empty record if there is no such box.</summary>
    public RandomBoxData GetRandomBoxData(int id) => Find(randomBoxData, id) ?? new();

    public List<RandomRewardData> GetRandomRewardDatas(int boxId) => Find(randomRewardData, GetRandomBoxData(boxId).RandomRewardGroup) ?? [];

    /// <summary>Opens a box and adds its contents to the rewards.</summary>
    public void CalcRandombox(int id, List<RandomRewardData> rewards)
    {
        var left = MostOpenings;
        Open(id, rewards, 0, ref left);
    }

    /// <summary>One piece of equipment of a grade drawn by the box's weights.</summary>
    public List<EquipmentData> DrawRandomBoxByGrade(int randomBoxId)
    {
        var box = GetRandomBoxData(randomBoxId);
        var list = box.DrawType switch
        {
            DrawType.DRAW_WEAPON => weaponList,
            DrawType.DRAW_SECONDARY => secondaryList,
            DrawType.DRAW_ARMOR => armorList,
            _ => null,
        };
        var grade = DrawGrade(box);
        var drawn = list?.FindAll(row => row.Grade == grade);
        if (drawn is not { Count: > 0 })
        {
            if (list != null)
                Debug.LogError($"no equipment of the drawn grade, id:{randomBoxId}, grade:{grade}");
            return [];
        }

        return [drawn[GameUtil.Random(0, drawn.Count)]];
    }

    /// <summary>Draws a grade by the box's weights.</summary>
    public static ItemGrade DrawGrade(RandomBoxData box) => GradeOf(box, GameUtil.Random(0, box.TotalGradeProb));

    /// <summary>The grade that a roll below the sum of all weights falls on.</summary>
    public static ItemGrade GradeOf(RandomBoxData box, float roll)
    {
        var grade = 0;
        while (grade < box.GradeProbs.Count && roll >= box.GradeProbs[grade])
            roll -= box.GradeProbs[grade++];
        return (ItemGrade)grade;
    }

    void Open(int id, List<RandomRewardData> rewards, int depth, ref int left)
    {
        if (Find(randomBoxData, id) is not { } box)
        {
            Debug.LogError($"not found randomBox, id:{id}");
            return;
        }

        if (box.RandomRewardGroup > 0)
        {
            if (Find(randomRewardData, box.RandomRewardGroup) is { } group)
                Take(Draw(group), rewards, depth, ref left);
            else
                Debug.LogError($"not found randomBox, id:{id}, group:{box.RandomRewardGroup}");
        }
        else if (box.DrawType != DrawType.DRAW_NONE)
        {
            foreach (var equipment in DrawRandomBoxByGrade(id))
                rewards.Add(new() { RewardType = ItemType.EQUIPMENT, Id = equipment.Id, ValueMin = 1, ValueMax = 1 });
        }
        else
        {
            Debug.LogError($"invalid draw type, id:{id}");
        }
    }

    static RandomRewardData Draw(List<RandomRewardData> group)
    {
        var roll = GameUtil.Random(0, 10_000);
        foreach (var row in group)
        {
            if (roll < row.Prob)
                return row;
            roll -= row.Prob;
        }

        return group[0];
    }

    void Take(RandomRewardData row, List<RandomRewardData> rewards, int depth, ref int left)
    {
        if (row.RewardType != ItemType.RANDOM_BOX)
        {
            rewards.Add(row);
            return;
        }

        var count = (long)GameUtil.Random(row.ValueMin, row.ValueMax);
        if (count <= 0)
            return;
        if (depth >= MostBoxesInBoxes || count > left)
        {
            Debug.LogError($"too many boxes in boxes, id:{row.Id}");
            left = GivenUp;
            return;
        }

        left -= (int)count;
        var inner = GetRandomBoxData(row.Id).Id;
        for (var i = 0L; i < count && left != GivenUp; i++)
            Open(inner, rewards, depth + 1, ref left);
    }
}
