using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class OptionDrawTests : RulesTest
{
    const short Highest = (short)ItemGrade.GRADE_21;

    public OptionDrawTests(RichPlayer rich) => rich.Begin();

    [Fact]
    public void A_tattoo_draw_is_charged_for_each_unlocked_slot_and_stops_at_a_high_result()
    {
        var (shop, slots) = (Data.GetShopData(ShopType.SHOP_TATTOO_DRAW, 1)!, Data.GetTattooDatas(TattooType.NORMAL).Count);
        Storage.AddTattoo(TattooType.NORMAL, 0, new() { Type = 1, DataId = 1, Grade = Highest, AbilityValue = 7, Locked = 1 });
        var high = 0;
        Player.HigherTattooAcquisitionEvent += (_, _) => high++;
        for (var i = 0; i < 200 && high == 0; i++)
        {
            var before = Purse(shop);
            Player.DrawTattoo(TattooType.NORMAL, 0, 1, 1);
            if (high == 0)
                Assert.Equal(before - (slots - 1) * shop.PriceValue, Purse(shop));
            else
                Assert.InRange(Purse(shop), before - (slots - 1) * shop.PriceValue, before - shop.PriceValue);
        }

        Assert.Equal((Highest, 7), (Storage.GetTattoo(TattooType.NORMAL, 0, 1)!.Grade, Storage.GetTattoo(TattooType.NORMAL, 0, 1)!.AbilityValue));
        Assert.Equal(1, high);
        var locked = Purse(shop);
        Player.DrawTattoo(TattooType.NORMAL, 0, 1, 1);
        Assert.Equal(locked, Purse(shop));
        Player.ResetContentsLock();
        Player.DrawTattoo(TattooType.NORMAL, 0, 1, 1);
        Assert.True(Purse(shop) < locked);
    }

    [Fact]
    public void A_class_without_a_value_of_its_own_has_that_of_the_class_below()
    {
        var tattoo = Data.GetTattooData(TattooType.NORMAL, 1)!;
        var (least, most) = (tattoo.GradeMinValueList, tattoo.GradeMaxValueList);
        (tattoo.GradeMinValueList, tattoo.GradeMaxValueList) = ([3], [3]);
        for (var i = 0; i < 20; i++)
        {
            Player.ResetContentsLock();
            Player.DrawTattoo(TattooType.NORMAL, 0, 1, 1);
            Assert.Equal(3, Storage.GetTattoo(TattooType.NORMAL, 0, 1)!.AbilityValue);
        }

        (tattoo.GradeMinValueList, tattoo.GradeMaxValueList) = (least, most);
    }

    [Fact]
    public void Only_a_page_full_of_the_highest_class_opens_the_next()
    {
        // Bagua slots are drawn one at a time, so the test can fill all others itself.
        var rows = Data.GetBaguaDatas(0)!;
        foreach (var row in rows)
            Storage.AddBagua(0, new() { DataId = row.Id, Grade = Highest, AbilityValue = 1 });
        Storage.UpdateBagua(0, rows[0].Id, Highest - 1, 1);
        Storage.UpdateBaguaLock(0, rows[1].Id, 1);
        Player.DrawBagua(0, rows[1].Id, 1, 1);
        Assert.Equal(0, Player.UserProperty.BaguaPage);

        for (var i = 0; i < 20_000 && Player.UserProperty.BaguaPage == 0; i++)
        {
            Player.UserProperty.Diamond = 1_000_000;
            Storage.UpdateItem(ItemType.GROCERY, Data.GetShopData(ShopType.SHOP_BAGUA_DRAW, 1)!.PriceDataId, 10_000, replace: true);
            Player.ResetContentsLock();
            Player.DrawBagua(0, rows[0].Id, 1, 1);
            Assert.Equal(Storage.GetBagua(0, rows[0].Id)!.Grade >= Highest, Player.UserProperty.BaguaPage == 1);
        }

        Assert.Equal(1, Player.UserProperty.BaguaPage);
        Assert.Equal(0, Storage.GetBagua(1, 1)!.AbilityValue);
    }

    [Fact]
    public void Assist_options_stay_within_what_their_class_allows()
    {
        var slots = Player.GetAvailableAssistOptionSlotCount();
        Assert.InRange(slots, 1, 8);
        for (var i = 0; i < 50; i++)
        {
            Player.ResetContentsLock();
            Player.DrawAssistOption(1, 1);
        }

        for (var slot = 0; slot < slots && Storage.GetAssistOptionByIndex(0, slot) is { } option; slot++)
        {
            var (values, itemClass) = (Data.GetAssistOptionData(option.DataId)!.GradeValueList, (int)DataGame.GetItemClass((ItemGrade)option.Grade));
            Assert.InRange(option.AbilityValue, itemClass < 3 ? 1 : values[itemClass - 1] + 1, values[itemClass]);
        }

        Assert.Null(Storage.GetAssistOptionByIndex(0, slots));
    }

    static long Purse(ShopData shop) => shop.PriceType == ItemType.DIAMOND ? Player.UserProperty.Diamond : Player.GetItemCount(shop.PriceDataId);
}
