using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class PurchaseTests : PlayTest
{
    const int MonthlyPass = 111;

    [Fact]
    public void Bought_diamonds_come_by_mail_twice_the_first_time_and_a_pass_ends_when_its_time_is_over()
    {
        Enter();
        var player = Player.Instance;
        var product = DataGame.Instance.CommonData.GetIapDatas(DataGame.GetMarketType(), IapType.IAP_DIAMOND)[0];
        player.FinishPurchase(false, product.ProductId);
        player.FinishPurchase(true, product.ProductId);
        Until(() => player.Storage.GetMailCount() >= 2, "the diamonds");
        Assert.Equal([product.Value, product.Value], player.Storage.GetAllMail().Select(static mail => (int)mail.Value));

        player.UpdateItem(ItemType.IAP, MonthlyPass, 1, 0);
        Until(() => player.Storage.GetItem(ItemType.IAP, MonthlyPass) == null, "the end of the pass", 15);
    }
}
