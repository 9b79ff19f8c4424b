using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Rewards;

/// <summary>Red dots must lead to each reward, so the tests press only buttons that have one.</summary>
public sealed class SignTests : PlayTest
{
    const string Menu = "Canvas Main/CanvasMain/Lower/MainMenu", Board = "Canvas Main/MainMenu/Board/", Panels = Board + "Panel/Frames/";
    const string Shop = Board + "Menus/Shop", Market = Panels + "ShopGoods/", Chests = Panels + "ShopSummon/List/Rows/";
    const string Feast = "Canvas World/UIWorld/Edges/Calls/EventItem", Fair = "Canvas Popup/EventPopup/Panel/", Stalls = Fair + "Board/Frames/";
    const string Plate = "Canvas Main/CanvasMain/TopFrame/Plate", Blessings = "Canvas Main/CanvasMain/Lower/Home/Gifts/BuffItem";
    const string Heroes = "Canvas Popup/Heroes/Content/";

    static Player Player => Player.Instance;
    static CommonData Tables => DataGame.Instance.CommonData;

    [Fact]
    public void Red_dots_lead_to_every_reward_and_disappear_when_it_is_taken()
    {
        EnterAgain();
        Follow("Canvas Popup/AdBuffItem", "Button_Show", Blessings);
        Follow(Stalls + "Package", "Button_Purchase", Feast, Fair + "Menu/Package");
        Follow(Market + "Frames/Packages", "Button_Purchase", Menu, Shop, Board + "SubMenus/Sub2", Market + "Menu/Packages");

        // A player who has removed adverts gets the rewards for watching them at once.
        Player.Buy(Player.Products(IapType.IAP_REMOVE_ADS)[1]);
        Follow(Stalls + "Exchange/Ads", "Button_Purchase", Feast, Fair + "Menu/Exchange");
        Follow(Market + "Frames/Diamonds", "Button_Purchase", Menu, Shop, Board + "SubMenus/Sub2", Market + "Menu/Diamonds");

        Player.DoQuest(AchievementDataId.EVENT_DRAW_WEAPON_1, 1_000);
        Follow(Stalls + "Quest", "Button_Reward", Feast, Fair + "Menu/Quest");
        Player.DoQuest(Tables.GetPassData(PassType.PASS_EVENT)![0].FreePassAchievementId, 1_000);
        Follow(Stalls + "Pass", "Button_FreeReward", Feast, Fair + "Menu/Pass");

        Player.UpdateMoney(0, 10_000);
        for (var i = 0; i < 5; i++)
            Player.DrawEquipment(ShopType.SHOP_EQUIPMENT_DRAW, 101);
        Follow("Canvas Popup/EquipmentDrawReward", "Button_Reward", Menu, Shop, Board + "SubMenus/Sub1", Chests + "Weapon/Button_Reward");
        foreach (var piece in Tables.GetEquipmentCollectionData(1)!.EquipmentIdList)
            Player.GiveReward(new() { ItemType = ItemType.EQUIPMENT, DataId = piece, Value = 1 });
        Follow(Panels + "EquipmentCollection", "Button_Reward", Menu, Board + "Menus/Equipment", Board + "SubMenus/Sub4");
        Player.GetPromoted();
        Tap(Plate);
        Follow(Heroes + "Board/Promotion", "Button_Reward", "Canvas Popup/CharacterInfo/Content/Doors/Heroes", Heroes + "Menu/Promotion");

        Assert.DoesNotContain([Menu, Feast, Blessings], IsLit);
    }

    [Fact]
    public void Each_reward_of_the_raid_has_a_red_dot_until_it_is_taken()
    {
        const string Trials = Panels + "ChallengeRaid/", Prizes = "Canvas Popup/RaidRankingReward";
        const string Way = Trials + "Board/Frames/Raid/Prizes/Button_RankingReward";
        EnterAgain();
        Player.Storage.UpdateMaxStage(290);
        SendPacket.Server.RaidResultReq(1e12);
        Wait(0.1f);
        Server.Run("settle", static _ => { });
        Until(static () => Player.Storage.RaidRankingProp.RewardRank > 0, "the night");
        Tap(Menu);
        Follow(Prizes, "Button_GetReward", Board + "Menus/Challenge", Trials + "Menu/Raid", Way);

        Player.Storage.UpdateGuildRaidRewardRank(2, 0);
        Find(Prizes)!.ActiveSelf = true;
        Tap(Prizes + "/Panel/Content/Menu/Guild");
        Wait(0.1f);
        Assert.Equal("2", Shown(Prizes + "/Panel/Content/Own/Rank"));
        Assert.True(Find(Prizes + "/Panel/Content/Button_GetReward")!.Get<Button>()!.Interactable);
    }

    void Follow(string place, string gift, params string[] signs)
    {
        Until(() => IsLit(signs[0]), $"a dot on {signs[0]}", seconds: 6);
        foreach (var sign in signs)
        {
            Assert.True(IsLit(sign), $"nothing on the way to {place} lights {sign}");
            // The button of a tab that is already open can't be pressed.
            if (Find(sign)!.Get<Button>()!.Interactable)
                Tap(sign);
            Wait(0.2f);
        }

        for (var taps = 0; IsLit(signs[^1]); taps++)
        {
            Assert.True(taps < 40, $"{signs[^1]} stays lit");
            var buttons = new List<Button>();
            Find(place)!.GetAllBelow(buttons);
            if (buttons.Find(button => button.Node.Name == gift && button.Node.Active && button.Interactable && IsFree(button.Node)) is { } next)
            {
                next.Node.GetAbove<ScrollView>()?.ShowChild(next.Node);
                TapAt(PlaceOf(next.Node));
            }

            Wait(0.3f);
        }

        for (var open = PopupManager.Instance.GetPopupCount(); open > 0; open--)
        {
            Game.Input.Back();
            Wait(0.1f);
        }
    }

    static bool IsLit(string sign) => Find(sign + "/Notify") is { Active: true } dot && dot.Get<Image>()!.Enabled;

    /// <summary>Whether a button shows no price. Products that cost something stand beside the free ones.</summary>
    static bool IsFree(Node button) => button.Find("Text_Value")?.Get<Text>()!.Value is not { } price ||
        price == DataText.Instance.GetText("TEXT_FREE") || price.Contains('/');
}
