namespace Kestrune;

/// <summary>A chest of the draw shop: it gets better the more was drawn from it.</summary>
/// <param name="Achievement">What counts the draws, and gives a gift for each level.</param>
/// <param name="Shops">The shop ids of the two buttons at the first level. Those for higher levels follow.</param>
public sealed record DrawChest(DrawType Type, string Name, int Achievement, (int One, int Many) Shops)
{
    static readonly DrawChest[] All =
    [
        new(DrawType.DRAW_WEAPON, "WEAPON", (int)AchievementDataId.DRAW_REWARD_WEAPON, (101, 151)),
        new(DrawType.DRAW_SECONDARY, "SECONDARY", (int)AchievementDataId.DRAW_REWARD_HELMET, (201, 251)),
        new(DrawType.DRAW_ARMOR, "ARMOR", (int)AchievementDataId.DRAW_REWARD_ARMOR, (301, 351)),
        new(DrawType.DRAW_SKILL, "SKILL", (int)AchievementDataId.DRAW_REWARD_SKILL, (401, 451)),
    ];

    /// <summary>Counted from 0; the player is shown one more.</summary>
    public int Level => Player.Instance.GetEquipmentDrawLevel(Type, Achievement);

    public string GiftText => DataText.Instance.GetText($"TEXT_{Name}_DRAW_GIFT");

    public static DrawChest Of(DrawType type) => Array.Find(All, chest => chest.Type == type) ?? All[0];

    public string TextOf(int level) => $"{DataText.Instance.GetText($"TEXT_{Name}_DRAW_LEVEL")} {level + 1}";
}
