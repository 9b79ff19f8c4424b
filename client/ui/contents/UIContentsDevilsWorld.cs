using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The list of devils that can be challenged.</summary>
public sealed class UIContentsDevilsWorld : WayToFightPopup
{
    RowList list = null!;
    DevilsWorldDetailPopup detailPopup = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA, ACHIEVEMENT];

    protected override void updateItemList() => list.Show<BossCard, List<DevilAbilityData>>(
        [.. Enumerable.Range(1, Tables.GetDevilBossCount()).Select(Tables.GetDevilAbilityData).OfType<List<DevilAbilityData>>()], (card, steps) =>
        {
            var (devil, opens) = (steps[0], steps[0].OpenPromotionId);
            card.Show(DataText.Instance.GetText(devil.NameAlias), devil.BossImg, Battle.DevilsMap, () => detailPopup.Show(devil.DataId - 1));
            card.ShowEntries(ContentEntry.Devil.LeftText("TEXT_DUNGEON_LEFT_QUOTA", devil.DataId));
            card.Lock(Player.Instance.HasRank(opens) ? null
                : DataText.Instance.GetTextValue("TEXT_DEVIL_OPEN_CONDITION", PromotionRow.NameOf(Tables.GetMilitaryRank(opens))));
        });
}

/// <summary>The details of a devil: the permanent bonuses for damage dealt to it, and the button that starts the fight.</summary>
public sealed class DevilsWorldDetailPopup : WayToFightPopup
{
    BossStage stage = null!;
    RowList list = null!;
    Text bossName = null!;
    Text currentDamage = null!;
    Text maxDamage = null!;
    Image rewardItemIcon = null!;
    Text leftQuota = null!;
    Button btnChallengeReward = null!;
    Button enterBtn = null!;
    DevilChallengeReward challengeRewardPopup = null!;
    int devilId = 1;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA, DEVIL_CHALLENGE];

    /// <param name="index">0 for the first devil.</param>
    public void Show(int index)
    {
        devilId = index + 1;
        if (Tables.GetDevilAbilityData(devilId) != null)
            Open();
    }

    protected override void Built()
    {
        Buttons.On(btnChallengeReward, showChallengeReward);
        Buttons.On(enterBtn, enterDevilsWorld);
    }

    protected override void updateItemList()
    {
        var (steps, texts) = (Tables.GetDevilAbilityData(devilId)!, DataText.Instance);
        var (current, best) = State.GetDevilChallenge(devilId) is { } own ? (own.CurrentDamage, own.MaxDamage) : (0, 0);
        bossName.Value = texts.GetText(steps[0].NameAlias);
        stage.Show(steps[0].BossImg, Battle.DevilsMap);
        currentDamage.Value = texts.GetTextValue("TEXT_RAID_CURRENT_DAMAGE", current.ToDamageString());
        maxDamage.Value = texts.GetTextValue("TEXT_RAID_MAX_DAMAGE", best.ToDamageString());
        list.Show<GiftRow, DevilAbilityData>(steps, (row, step) => row.Show(step, best >= step.Damage));
        if (Tables.GetDevilChallengeRewards(devilId) is [{ Reward: var reward }, ..])
            rewardItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        leftQuota.Value = ContentEntry.Devil.LeftText("TEXT_DUNGEON_LEFT_QUOTA", devilId);
    }

    void enterDevilsWorld() => Player.Instance.Enter(ContentEntry.Devil, Tables.GetDevilAbilityData(devilId)![0].BossId, devilId);

    void showChallengeReward()
    {
        challengeRewardPopup.Node.ActiveSelf = true;
        challengeRewardPopup.SetData(devilId);
    }
}

/// <summary>A permanent bonus, with the damage that unlocks it.</summary>
public sealed class GiftRow : Component
{
    static readonly Color Given = Color.Parse("#FFF400"), Ahead = Color.Parse("#BFBFBF");

    Image icon = null!;
    Text damage = null!;
    Text abilityName = null!;

    public void Show(DevilAbilityData step, bool isGiven)
    {
        var amplifier = step.FormulaType switch
        {
            AbilityFormulaType.AMPLIFIER_2 => " " + DataText.Instance.GetText("TEXT_AMPLIFIER2"),
            AbilityFormulaType.AMPLIFIER_3 => " " + DataText.Instance.GetText("TEXT_AMPLIFIER3"),
            _ => "",
        };
        icon.Sprite = Game.Pictures.Find(isGiven ? "check_on" : "lock");
        damage.Value = step.Damage.ToDamageString();
        // Damage and health are points with every formula; all else is a percentage.
        var unit = step.AbilityType is AbilityType.DAMAGE or AbilityType.HP ? "" : "%";
        abilityName.Value = $"{DataGame.GetAbilityText(step.AbilityType)}{amplifier} +{step.AilityValue.ToAmountString()}{unit}";
        abilityName.Color = isGiven ? Given : Ahead;
    }
}
