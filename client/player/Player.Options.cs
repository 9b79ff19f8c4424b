namespace Kestrune;

/// <summary>
/// Tattoos, bagua and assist options: slots whose random values can be drawn again. A high result blocks further draws until the player
/// has dealt with it. A page of tattoos or bagua whose slots are all of the highest class opens the next page.
/// </summary>
public sealed partial class Player
{
    const int LastTattooPage = 2, LastBaguaPage = 3, LastAssistOptionPage = 2;

    /// <summary>The grade of a slot that has just been opened.</summary>
    const short FirstGrade = (short)ItemGrade.GRADE_3;

    bool tattooOptionLocked, baguaOptionLocked, assistOptionLocked;

    /// <summary>Allows further draws once the player has dealt with a high result.</summary>
    public void ResetContentsLock() => tattooOptionLocked = baguaOptionLocked = assistOptionLocked = false;

    /// <summary>The number of unlocked slots. The next draw changes them all, and each adds to its price.</summary>
    public int CountFreeTattoos(TattooType type, int page) =>
        commonData.GetTattooDatas(type).Count(tattoo => propStorage.GetTattoo(type, page, tattoo.Id) is not { Locked: not 0 });

    /// <inheritdoc cref="CountFreeTattoos"/>
    public int CountFreeAssistOptions() => Enumerable.Range(0, GetAvailableAssistOptionSlotCount())
        .Count(slot => propStorage.GetAssistOptionByIndex(UserProperty.AssistOptionPage, slot) is not { Locked: not 0 });

    public void DrawTattoo(TattooType type, int currentPage, int shopId, int count)
    {
        if (tattooOptionLocked || currentPage is < 0 or > LastTattooPage || commonData.GetShopData(ShopType.SHOP_TATTOO_DRAW, shopId) is not { } shop)
            return;

        var free = CountFreeTattoos(type, currentPage);
        if (free < 1)
        {
            Say("TEXT_TATTOO_ALL_SLOT_LOCKED");
            return;
        }

        var price = (long)GetDrawPrice(shop);
        DrawOptions(shop, price * free, count, ClientLoggingSubType.CD_DTT, box =>
        {
            var rolled = 0;
            for (var id = 1; id <= (int)shop.Reward.Value; id++)
            {
                var old = propStorage.GetTattoo(type, currentPage, id);
                if (old is { Locked: not 0 } || commonData.GetTattooData(type, id) is not { } tattoo)
                    continue;

                rolled++;
                var grade = CommonData.DrawGrade(box);
                var itemClass = DataGame.GetItemClass(grade);
                var value = Roll(tattoo.GradeMinValueList, tattoo.GradeMaxValueList, itemClass);
                if (old != null)
                {
                    propStorage.UpdateTattoo(type, currentPage, id, (short)grade, value);
                }
                else
                {
                    propStorage.AddTattoo(type, currentPage, new()
                    {
                        UserNo = UserNo,
                        Type = (byte)type,
                        PageIndex = (byte)currentPage,
                        DataId = id,
                        Grade = (short)grade,
                        AbilityValue = value,
                    });
                }

                if (itemClass < ItemClass.CLASS_5)
                    continue;

                tattooOptionLocked = true;
                HigherTattooAcquisitionEvent?.Invoke(id, itemClass);
                GiveBack(shop, price * (free - rolled));
                propStorage.SendAll();
                return false;
            }

            return true;
        });

        var page = type == TattooType.ADVANCED ? UserProperty.AdvancedTattooPage : UserProperty.TattooPage;
        while (page < LastTattooPage &&
            commonData.GetTattooDatas(type).TrueForAll(row => IsHighest(propStorage.GetTattoo(type, page, row.Id)?.Grade)))
        {
            page++;
            if (type == TattooType.ADVANCED)
                propStorage.UpdateAdvancedTattooPage(page);
            else
                propStorage.UpdateTattooPage(page);
            Popup.Notification(DataText.Instance.GetTextValue("TEXT_TATTOO_NEW_PAGE_OPEN", page + 1));
        }

        TattooChangedEvent?.Invoke();
    }

    public void DrawBagua(int currentPage, int dataId, int shopId, int count)
    {
        if (baguaOptionLocked || commonData.GetBaguaData(currentPage, dataId) is not { } bagua ||
            propStorage.GetBagua(currentPage, dataId) is { Locked: not 0 } ||
            commonData.GetShopData(ShopType.SHOP_BAGUA_DRAW, shopId) is not { } shop)
            return;

        var openingClass = DataGame.GetItemClass(commonData.GetSystemMsgItemGrade(SystemMsgType.ACHIEVE_UPPER_BAGUA, GetCurrentLeague()));
        DrawOptions(shop, GetDrawPrice(shop), count, ClientLoggingSubType.CD_DBG, box =>
        {
            var grade = CommonData.DrawGrade(box);
            var itemClass = DataGame.GetItemClass(grade);
            SetBagua(currentPage, dataId, (short)grade, Roll(bagua.GradeMinValueList, bagua.GradeMaxValueList, itemClass));
            if (itemClass >= openingClass)
            {
                if (dataId < commonData.GetBaguaDatas(currentPage)!.Count && propStorage.GetBagua(currentPage, dataId + 1) == null)
                    SetBagua(currentPage, dataId + 1, FirstGrade, 0);
                propStorage.SendAll();
            }

            if (itemClass < ItemClass.CLASS_5)
                return true;

            baguaOptionLocked = true;
            HigherBaguaAcquisitionEvent?.Invoke(dataId, itemClass);
            return false;
        });

        var page = UserProperty.BaguaPage;
        while (page < LastBaguaPage &&
            commonData.GetBaguaDatas(page)?.TrueForAll(row => IsHighest(propStorage.GetBagua(page, row.Id)?.Grade)) == true)
        {
            propStorage.UpdateBaguaPage(++page);
            if (propStorage.GetBagua(page, 1) == null)
                SetBagua(page, 1, FirstGrade, 0);
            Popup.Notification(DataText.Instance.GetTextValue("TEXT_BAGUA_NEW_PAGE_OPEN", page + 1));
        }

        BaguaChangedEvent?.Invoke();
    }

    public void DrawAssistOption(int shopId, int count)
    {
        if (assistOptionLocked || commonData.GetShopData(ShopType.SHOP_ASSIST_OPTION_DRAW, shopId) is not { } shop)
            return;

        var (page, slots) = (UserProperty.AssistOptionPage, GetAvailableAssistOptionSlotCount());
        var free = CountFreeAssistOptions();
        if (free <= 0)
        {
            Say("TEXT_TATTOO_ALL_SLOT_LOCKED");
            return;
        }

        var kinds = commonData.GetAssistOptionDatas();
        DrawOptions(shop, (long)GetDrawPrice(shop) * free, count, ClientLoggingSubType.CD_DAS, box =>
        {
            for (var slot = 0; slot < slots; slot++)
            {
                var old = propStorage.GetAssistOptionByIndex(page, slot);
                if (old is { Locked: not 0 })
                    continue;

                var grade = CommonData.DrawGrade(box);
                var itemClass = DataGame.GetItemClass(grade);
                var kind = kinds[GameUtil.Random(0, kinds.Count)];
                var least = itemClass < ItemClass.CLASS_4 ? 1 : ValueOf(kind.GradeValueList, itemClass - 1) + 1;
                var value = Between(least, ValueOf(kind.GradeValueList, itemClass));
                if (old != null)
                {
                    propStorage.UpdateAssistOption(page, slot, kind.Id, (short)grade, value);
                }
                else
                {
                    propStorage.AddAssistOption(page, new()
                    {
                        UserNo = UserNo,
                        PageIndex = page,
                        SlotIndex = (byte)slot,
                        DataId = kind.Id,
                        Grade = (short)grade,
                        AbilityValue = value,
                    });
                }

                if (itemClass < ItemClass.CLASS_5)
                    continue;

                assistOptionLocked = true;
                HigherAssistOptionAcquisitionEvent?.Invoke(kind.Id, slot, itemClass);
                return false;
            }

            return true;
        });
        AssistOptionChangedEvent?.Invoke();
    }

    public void UpdateAssistOptionPage(int page)
    {
        if (page is < 0 or > LastAssistOptionPage)
            return;

        propStorage.UpdateAssistOptionPage((byte)page);
        AssistOptionChangedEvent?.Invoke();
    }

    /// <summary>The number of open slots, which depends on the highest stage reached.</summary>
    public int GetAvailableAssistOptionSlotCount()
    {
        var slots = 0;
        while (slots < GrowthBonuses.MostAssistOptions && UserProperty.MaxStageNo >= Rule($"ASSIST_OPTION_UNLOCK_CONDITION_{slots + 1}"))
            slots++;
        return slots;
    }

    /// <summary>Pays for each draw and makes it, until one can't be paid or <paramref name="draw"/> answers false.</summary>
    void DrawOptions(ShopData shop, long price, int count, ClientLoggingSubType audit, Func<RandomBoxData, bool> draw)
    {
        var box = commonData.GetRandomBoxData(shop.Reward.DataId);
        if (box.TotalGradeProb <= 0 || shop.PriceType == ItemType.GOLD)
            return;

        var before = UserProperty.Diamond;
        for (var i = 0; i < count && Pay(shop.PriceType, shop.PriceDataId, price) && draw(box); i++)
        {
        }

        var now = UserProperty.Diamond;
        if (now < before)
            PushClientLoggingData(ClientLoggingType.CD_Consume_Dia_Check, audit, shop.DataId, before, now, before - now);
    }

    void GiveBack(ShopData shop, long price)
    {
        if (shop.PriceType == ItemType.DIAMOND)
            UpdateMoney(0, price);
        else if (price > 0)
            UpdateItem(shop.PriceType, shop.PriceDataId, price, 0);
    }

    void SetBagua(int page, int dataId, short grade, int value)
    {
        if (propStorage.GetBagua(page, dataId) != null)
            propStorage.UpdateBagua(page, dataId, grade, value);
        else
            propStorage.AddBagua(page, new() { UserNo = UserNo, PageIndex = (byte)page, DataId = dataId, Grade = grade, AbilityValue = value });
    }

    static bool IsHighest(short? grade) => grade is { } held && DataGame.GetItemClass((ItemGrade)held) == ItemClass.CLASS_6;

    static int Roll(List<int> least, List<int> most, ItemClass itemClass) => Between(ValueOf(least, itemClass), ValueOf(most, itemClass));

    /// <summary>A class without a value of its own has that of the class below it.</summary>
    static int ValueOf(List<int> values, ItemClass itemClass) => GrowthBonuses.At(values, (int)itemClass + 1);

    static int Between(int min, int max) => GameUtil.Random(min, Math.Max(min, max) + 1);
}
