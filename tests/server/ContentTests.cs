using GameStruct;
using Ostrel;
using Server.Rules;
using Server.Store;
using Tests.Model.Tables;

namespace Tests.Server;

/// <summary>The server with the game's own tables.</summary>
public sealed class ContentTests
{
    readonly global::Server.Rules.Tables tables = new(Path.Combine(SourceTree.Root, "content", "tables"));

    [Fact]
    public void Every_table_can_be_downloaded_in_one_message()
    {
        var known = tables.Versions.FindAll(static table => table.Version > 0);
        Assert.True(known.Count > 80);
        Assert.All(known, table =>
        {
            var packet = MessageBodies.Write(
                PROTOCOL.DOWNLOAD_DATA_RES, new DownloadDataSuccessResPacket { Type = table.Type, Data = tables.Pack(table.Type) });
            Assert.False(packet.is_broken, $"{table.Type}");
            packet.release();
        });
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
