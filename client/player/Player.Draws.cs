using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>Draws of equipment and skills. The box's weights decide the grade; all pieces of a grade are equally likely.</summary>
public sealed partial class Player
{
    /// <summary>The most redraws of an unusable pick.</summary>
    const int MostRedraws = 1000;

    /// <summary>Which quests count the draws of a kind, always and during an event.</summary>
    static readonly Dictionary<DrawType, (AchievementDataId[] Always, AchievementDataId[] Event)> DrawQuests = new()
    {
        [DrawType.DRAW_WEAPON] = (
            [DAILY_DRAW_WEAPON, REPEAT_DRAW_WEAPON, .. QuestSeries.OfDraw[DrawType.DRAW_WEAPON], PASS_DRAW_WEAPON_FREE, PASS_DRAW_WEAPON_PAID],
            [EVENT_DRAW_WEAPON_1, EVENT_DRAW_WEAPON_2, EVENT_DRAW_WEAPON_3]),
        [DrawType.DRAW_SECONDARY] = (
            [DAILY_DRAW_HELMENT, REPEAT_DRAW_HELMET, .. QuestSeries.OfDraw[DrawType.DRAW_SECONDARY], PASS_DRAW_HELMET_FREE, PASS_DRAW_HELMET_PAID],
            [EVENT_DRAW_SUB_WEAPON_1, EVENT_DRAW_SUB_WEAPON_2, EVENT_DRAW_SUB_WEAPON_3]),
        [DrawType.DRAW_ARMOR] = (
            [DAILY_DRAW_ARMOR, REPEAT_DRAW_ARMOR, .. QuestSeries.OfDraw[DrawType.DRAW_ARMOR], PASS_DRAW_ARMOR_FREE, PASS_DRAW_ARMOR_PAID],
            [EVENT_DRAW_ARMOR_1, EVENT_DRAW_ARMOR_2, EVENT_DRAW_ARMOR_3]),
        [DrawType.DRAW_SKILL] = (
            [REPEAT_DRAW_SKILL, .. QuestSeries.OfDraw[DrawType.DRAW_SKILL], PASS_DRAW_SKILL_FREE, PASS_DRAW_SKILL_PAID],
            [EVENT_DRAW_SKILL_1, EVENT_DRAW_SKILL_2, EVENT_DRAW_SKILL_3]),
    };

    /// <summary>How many copies the player gets of each piece of equipment that is drawn: two during an event.</summary>
    public int CopiesPerDraw => Rule("EVENT_EQUIPMENT_DRAW") >= 1 ? 2 : 1;

    /// <summary>Makes the draws of a shop row. Takes the price only for rows of the draw shop; for others that is up to the caller.</summary>
    public List<EquipmentDrawInfo> DrawEquipment(ShopType shopType, int shopId)
    {
        if (commonData.GetShopData(shopType, shopId) is not { } shop || commonData.GetRandomBoxData(shop.Reward.DataId) is not { Id: > 0 } box)
            return [];

        var pool = EquipmentOf(box.DrawType).ToLookup(static row => row.Grade);
        if (!CanYield(box, pool) || (shopType == ShopType.SHOP_EQUIPMENT_DRAW && !PayDraw(shop, ClientLoggingSubType.CD_DE)))
            return [];

        var drawn = new List<EquipmentDrawInfo>();
        for (var i = 0; i < (int)shop.Reward.Value; i++)
        {
            var piece = Pick(box, pool, static _ => true);
            if (drawn.Find(info => info.data == piece) is not { } info)
                drawn.Add(info = new() { data = piece });
            info.count++;
        }

        var count = (int)shop.Reward.Value * CopiesPerDraw;
        if (shopType == ShopType.SHOP_EQUIPMENT_DRAW)
            AdvanceDrawQuests(box.DrawType, count);
        foreach (var info in drawn)
            AddEquipment(info.data, info.count * CopiesPerDraw, eventTrigger: false);
        EquipmentChangedEvent?.Invoke(drawn.Count > 0 ? drawn[^1].data.EquipmentType : EquipmentType.MAIN_WEAPON);
        if (drawn.Exists(info => IsAnnounced(SystemMsgType.ACQUIRE_UPPER_EQUIPMENT, info.data.Grade)))
            propStorage.SendAll();
        if (shopType == ShopType.SHOP_EQUIPMENT_DRAW)
            CountDraws(box.DrawType, count);
        return drawn;
    }

    /// <inheritdoc cref="DrawEquipment"/>
    public List<SkillDrawInfo> DrawSkill(ShopType shopType, int shopId)
    {
        if (commonData.GetShopData(shopType, shopId) is not { } shop ||
            commonData.GetRandomBoxData(shop.Reward.DataId) is not { DrawType: DrawType.DRAW_SKILL } box)
            return [];

        var skills = commonData.GetSkillDatas(CreatureType.KNIGHT)?.Values.Select(static group => group[0]) ?? [];
        var pool = skills.Where(static skill => skill.GroupId >= 1).ToLookup(static skill => skill.Grade);
        if (!CanYield(box, pool) || (shopType == ShopType.SHOP_EQUIPMENT_DRAW && !PayDraw(shop, ClientLoggingSubType.CD_DS)))
            return [];

        var drawn = new List<SkillDrawInfo>();
        for (var i = 0; i < (int)shop.Reward.Value; i++)
        {
            var skill = Pick(box, pool, IsUseful);
            if (drawn.Find(info => info.skillData == skill) is not { } info)
                drawn.Add(info = new() { skillData = skill });
            info.count++;
        }

        if (shopType == ShopType.SHOP_EQUIPMENT_DRAW)
            AdvanceDrawQuests(box.DrawType, (int)shop.Reward.Value);
        foreach (var info in drawn)
            UpdateSkillCount(CreatureType.KNIGHT, info.skillData.GroupId, info.count);
        if (drawn.Exists(info => IsAnnounced(SystemMsgType.ACQUIRE_UPPER_SKILL, info.skillData.Grade)))
            propStorage.SendAll();
        SkillCountChangedEvent?.Invoke(0);
        if (shopType == ShopType.SHOP_EQUIPMENT_DRAW)
            CountDraws(box.DrawType, (int)shop.Reward.Value);
        return drawn;
    }

    /// <summary>Heroes are not drawn in this game.</summary>
    public List<CreatureData> DrawHero(ShopType shopType, int shopId) => [];

    /// <summary>Completes the achievement steps whose target the draws have reached.</summary>
    public void CheckEquipmentDrawAchievement()
    {
        for (var id = (int)DAILY_DRAW_WEAPON; id <= (int)DRAW_REWARD_SKILL; id++)
        {
            if (propStorage.GetAchievement(id) is { Finished: NotYet } row && commonData.GetAchievementDatas().TryGetValue(id, out var steps) &&
                steps.Values.Any(step => step.SubId >= row.SubId && row.RepeatCount >= step.RepeatCount))
                propStorage.UpdateAchievementReward(id, Completed, DataServer.Instance.GetServerTime());
        }

        EquipmentDrawEvent?.Invoke();
    }

    /// <summary>The number of steps that the draws of a type have reached. Each unlocks a better box.</summary>
    public int GetEquipmentDrawLevel(DrawType drawType, int achievementId)
    {
        if (propStorage.GetAchievement(achievementId) is not { } row)
            return 0;

        var steps = commonData.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_DRAW_REWARD) ?? [];
        return steps.Where(step => step.Id == achievementId).TakeWhile(step => row.RepeatCount >= step.RepeatCount).Count();
    }

    IReadOnlyList<EquipmentData> EquipmentOf(DrawType type) => type switch
    {
        DrawType.DRAW_WEAPON => commonData.WeaponList,
        DrawType.DRAW_SECONDARY => commonData.SecondaryList,
        DrawType.DRAW_ARMOR => commonData.ArmorList,
        _ => [],
    };

    bool IsAnnounced(SystemMsgType message, ItemGrade grade) => grade >= commonData.GetSystemMsgItemGrade(message, GetCurrentLeague());

    /// <summary>False if the player has more copies of a skill than its remaining transcendences need.</summary>
    bool IsUseful(SkillData skill)
    {
        if (propStorage.GetSkill(CreatureType.KNIGHT, skill.GroupId) is not { } held)
            return true;

        var needed = 0;
        for (var level = held.TranscendenceLevel + 1; level <= MaxTranscendence; level++)
            needed += commonData.GetSkillTranscendenceData(skill.GroupId, level)?.RequiredSkillCount ?? 0;
        return needed >= held.Count;
    }

    /// <summary>Whether the box can yield anything from the pool. Checked before payment.</summary>
    static bool CanYield<T>(RandomBoxData box, ILookup<ItemGrade, T> pool) =>
        box.GradeProbs.Where((weight, grade) => weight > 0 && pool.Contains((ItemGrade)grade)).Any();

    static T Pick<T>(RandomBoxData box, ILookup<ItemGrade, T> pool, Func<T, bool> counts) where T : class
    {
        T? pick = null;
        for (var i = 0; i < MostRedraws; i++)
        {
            var grade = CommonData.DrawGrade(box);
            if (!pool.Contains(grade))
                continue;

            var rows = pool[grade];
            pick = rows.ElementAt(GameUtil.Random(0, rows.Count()));
            if (counts(pick))
                break;
        }

        return pick ?? pool.First(rows => box.GradeProbs[(int)rows.Key] > 0).First();
    }

    /// <summary>Pays one draw of the draw shop, in diamonds or in an item.</summary>
    bool PayDraw(ShopData shop, ClientLoggingSubType report)
    {
        var (price, before) = (GetDrawPrice(shop), UserProperty.Diamond);
        if (shop.PriceType == ItemType.GOLD || !Pay(shop.PriceType, shop.PriceDataId, price))
            return false;

        if (shop.PriceType == ItemType.DIAMOND)
            PushClientLoggingData(ClientLoggingType.CD_Consume_Dia_Check, report, shop.DataId, before, UserProperty.Diamond, price);
        return true;
    }

    void AdvanceDrawQuests(DrawType type, int count)
    {
        if (!DrawQuests.TryGetValue(type, out var quests))
            return;

        foreach (var quest in quests.Always)
            DoQuest(quest, count);
        if (!EventShopIsOpen)
            return;
        foreach (var quest in quests.Event)
            DoQuest(quest, count);
    }

    /// <summary>Advances the counter of the draw level, whether or not its rewards have been claimed.</summary>
    void CountDraws(DrawType type, int count)
    {
        var id = (int)DRAW_REWARD_WEAPON - 1 + (int)type;
        if (propStorage.GetAchievement(id) is { } row)
        {
            propStorage.UpdateAchievementRepeatCount(id, row.RepeatCount + count);
            propStorage.SetAchievementDataChanged();
        }
        else
        {
            AddAchievement(id, step: 1, count);
        }

        CheckEquipmentDrawAchievement();
    }
}
