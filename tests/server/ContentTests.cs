using GameStruct;
using Server.Rules;
using Server.Store;
using Tests.Model.Tables;

namespace Tests.Server;

/// <summary>The server with the game's own tables.</summary>
public sealed class ContentTests
{
    readonly global::Server.Rules.Tables tables = new(Path.Combine(SourceTree.Root, "content", "tables"));

    [Theory]
    [InlineData(100_000, 256)]
    [InlineData(500_000, 256)]
    [InlineData(GameUtil.BUFFER_SIZE / 2, 1)]
    public void A_table_that_is_too_large_for_clients_is_refused_at_the_start(int size, int variety)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var random = new Random(1);
        var noise = Enumerable.Range(0, size).Select(_ => (byte)random.Next(variety)).ToArray();
        var table = $"<root><item><version>1</version><insult>{Convert.ToHexString(noise)}</insult></item></root>";
        File.WriteAllText(Path.Combine(folder, "insult.xml"), table);

        var error = Assert.Throws<InvalidDataException>(() => new global::Server.Rules.Tables(folder));
        Assert.Contains("insult.xml", error.Message, StringComparison.Ordinal);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_new_account_owns_only_existing_items_can_pay_for_a_name_and_is_ranked_after_forty_others()
    {
        using var database = new Database(":memory:");
        var game = new Game(database, tables, new MovedClock(), new(1));
        var player = new Player();
        game.Handle(player, new CreateUserReqPacket { Name = "" });
        game.Handle(player, new ConnectReqPacket { Guid = ((CreateUserSuccessResPacket)player.TakeOutbox()[0].Body!).Guid });
        var state = player.Account.State;
        Assert.All(Snapshots.RowsOf(state.EquipmentList).Cast<EquipmentProperty>(), static piece =>
            Assert.NotNull(Content.Tables.Game.GetEquipmentData(piece.Type, piece.CreatureType, piece.DataId)));
        Assert.All(Snapshots.RowsOf(state.CostumeList).Cast<CostumeProperty>(), static costume =>
            Assert.NotNull(Content.Tables.Game.GetCostumeData((CostumeType)costume.Type, costume.DataId)));
        Assert.Equal(PACKET_RESULT.SUCCESS, game.Handle(player, new ChangeNickNameReqPacket { NewName = "Maple" }));
        Assert.Equal(40, game.World.Accounts.RankOf(Ranking.Stage, player.Account.UserNo));
    }

    [Fact]
    public void A_table_that_clients_could_not_read_is_refused_at_the_start()
    {
        var (folder, row) = (Directory.CreateTempSubdirectory().FullName, "shop_type=SHOP_RUBY data_id=1 available=y");
        File.WriteAllText(Path.Combine(folder, "shop.xml"), Table.Xml(row, row));
        var error = Assert.Throws<InvalidDataException>(() => new global::Server.Rules.Tables(folder));
        Directory.Delete(folder, recursive: true);
        Assert.Contains("shop.xml", error.Message, StringComparison.Ordinal);
    }
}
