using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The chances of a chest, level by level.</summary>
public sealed class EquipmentDrawProb : PopupBase
{
    const int LastLevel = 9;
    const double PercentOfWeight = 0.0001;

    RowList itemList = null!;
    Text levelInfo = null!;
    Image box = null!;
    Button leftBtn = null!;
    Button rightBtn = null!;
    DrawChest chest = null!;
    int curLevel;

    public void SetData(DrawType drawType)
    {
        chest = DrawChest.Of(drawType);
        Node.ActiveSelf = true;
        updateItemList(chest.Level);
    }

    protected override void Built()
    {
        On(leftBtn, Left);
        On(rightBtn, Right);
    }

    void Left() => updateItemList(Math.Max(0, curLevel - 1));
    void Right() => updateItemList(Math.Max(curLevel, Math.Min(LastLevel, curLevel + 1)));

    // Gear has four grades less than skills.
    void updateItemList(int level)
    {
        curLevel = level;
        levelInfo.Value = chest.TextOf(level);
        box.Sprite = Game.Pictures.Find($"UI_CommonIcon/box_{(int)chest.Type}");
        var tables = DataGame.Instance.CommonData;
        if (tables.GetShopData(ShopType.SHOP_EQUIPMENT_DRAW, chest.Shops.One + level) is not { } shop)
            return;

        var weights = tables.GetRandomBoxData(shop.Reward.DataId).GradeProbs;
        var count = chest.Type == DrawType.DRAW_SKILL ? weights.Count : (int)ItemGrade.GRADE_21;
        itemList.Show<ChanceRow, (int Grade, int Weight)>([.. weights.Take(count).Index()],
            static (row, chance) => row.Show((ItemGrade)chance.Grade, chance.Weight * PercentOfWeight));
    }
}

public sealed class ChanceRow : Component
{
    Image tile = null!;
    Text grade = null!;
    Text prob = null!;

    public void Show(ItemGrade itemGrade, double percent)
    {
        tile.Sprite = Game.Pictures.Find($"grade_{(int)DataGame.GetItemClass(itemGrade) + 1}");
        (grade.Value, grade.Color) = (DataGame.GetItemGradeChar(itemGrade), DataGame.GetGradeColor(itemGrade));
        prob.Value = $"{percent:0.0000}%";
    }
}

/// <summary>The rewards for the levels of a chest.</summary>
public sealed class EquipmentDrawReward : StatePopup
{
    /// <summary>The chest of skills has fewer rewards than the others.</summary>
    const int SkillGifts = 9;

    RowList itemList = null!;
    Text title = null!;
    DrawChest chest = DrawChest.Of(DrawType.DRAW_WEAPON);

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT];

    public void SetData(DrawType drawType)
    {
        chest = DrawChest.Of(drawType);
        Open();
    }

    protected override void updateItemList()
    {
        title.Value = chest.GiftText;
        var steps = Tables.GetAchievementDatas(chest.Achievement);
        if (chest.Type == DrawType.DRAW_SKILL)
            steps = [.. steps.Take(SkillGifts)];
        itemList.Show<RewardStep, AchievementData>(steps, static (row, step) => row.Show(step));
    }
}

/// <summary>A level of a chest, with its reward.</summary>
public sealed class RewardStep : Component
{
    Node levelActivation = null!;
    Node levelDeactivation = null!;
    Text drawLevel = null!;
    Button rewardBtn = null!;
    Image rewardIcon = null!;
    Text rewardValue = null!;
    Node completed = null!;
    Node locked = null!;
    int achievement;

    public void Show(AchievementData step)
    {
        achievement = step.Id;
        var own = Player.Instance.Storage.GetAchievement(step.Id);
        var (current, state) = (own?.SubId ?? 1, (REWARD_STATE)(own?.Finished ?? 0));
        var isTaken = step.SubId < current || (step.SubId == current && state == REWARD_STATE.FINISHED);
        var isOpen = step.SubId == current && state == REWARD_STATE.COMPLETED;
        drawLevel.Value = $"{step.SubId + 1}";
        rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(step.Reward.ItemType, step.Reward.DataId);
        rewardValue.Value = step.Reward.Value.ToMoneyString();
        (levelActivation.ActiveSelf, levelDeactivation.ActiveSelf) = (isTaken || isOpen, !isTaken && !isOpen);
        (completed.ActiveSelf, locked.ActiveSelf) = (isTaken, !isTaken && !isOpen);
        rewardBtn.Interactable = rewardIcon.Node.ActiveSelf = rewardValue.Node.ActiveSelf = isOpen;
    }

    protected override void Built() => On(rewardBtn, getReward);

    void getReward() => Player.Instance.GiveAchievementReward(achievement, 1);
}
