using System.Collections;
using System.IO.Compression;
using System.Text;
using GameStruct;
using Kestrune;
using Server.Store;

namespace Tests.Client;

/// <summary>
/// A played account and its server's data, as the game stored them on 5 May 2026 by its own clock. Every later version must be able to open them, or
/// players would lose their accounts. Do not change these files; others may be added.
/// </summary>
public sealed class StoredAccountTests : PlayTest
{
    static PropertyStorage Own => Player.Instance.Storage;

    /// <summary>The diamonds include refunds for levels that are above the tables' present limits.</summary>
    [Theory]
    [InlineData(true, 93643, "a gift, a letter")]
    [InlineData(false, 93603, "a gift")]
    public void A_played_account_opens_whole_from_this_machine_and_from_the_server(bool hasOwnCopy, long diamonds, string letters)
    {
        Open(hasOwnCopy);

        var user = Own.UserProp;
        Assert.Equal((41, "Rowan", diamonds), (user.UserNo, user.UserName, user.Diamond));
        Assert.InRange(user.Gold, 9.0e9, 9.1e9);
        Assert.Equal(("Otters", 1, 7), (Guild.Instance.GuildProp.GuildName, Guild.Instance.BuffList.Count, Own.LotteryTicketProp.LotteryNumbers));
        // The account was played with a clock that was days ahead, so today's gifts are due again and follow these mails.
        Until(() => string.Join(", ", Own.GetAllMail().Select(static mail => mail.Title)).StartsWith(letters, StringComparison.Ordinal),
            letters, seconds: 2);
        // Sections that were added later are empty.
        for (var section = PropertySyncType.USER; section <= PropertySyncType.EQUIPMENT_COLLECTION; section++)
            Assert.False(Own.GetSection(section) is ICollection { Count: 0 }, $"{section} is empty");
    }

    /// <summary>Opens files of a version without pets, quotas, skills in decks, one database column and one of the settings.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_account_opens_after_sections_rows_and_fields_were_added(bool hasOwnCopy)
    {
        Open(hasOwnCopy, () =>
        {
            File.Delete(Path.Combine(Data, "d22"));
            File.Delete(Path.Combine(Data, "d6"));
            File.WriteAllBytes(Path.Combine(Data, "d19"), Rename(File.ReadAllBytes(Path.Combine(Data, "d19")), "SkillIdList"));
            var settings = Path.Combine(Data, "save.json");
            File.WriteAllText(settings, File.ReadAllText(settings).Replace("\"Push\"", "\"Pull\"", StringComparison.Ordinal));
            using var database = new Database(Path.Combine(World, "sardove.db"));
            var accounts = database.Read($"SELECT user_no, state FROM account", static row => (row.GetInt64(0), (byte[])row["state"]));
            foreach (var (userNo, state) in accounts)
                database.Run($"UPDATE account SET state = {Repack(state)} WHERE user_no = {userNo}");
            foreach (var (guildNo, row) in database.Read($"SELECT guild_no, row FROM guild", static row => (row.GetInt64(0), (byte[])row["row"])))
                database.Run($"UPDATE guild SET row = {Rename(row, "Introduction")} WHERE guild_no = {guildNo}");
            database.Run($"ALTER TABLE account DROP COLUMN pet");
        });

        Assert.Empty(Own.PetList);
        Assert.Equal(3, new Quota(ContentQuotaType.DAILY_ROULETTE).Left);
        Assert.Equal(new short[5], Own.GetActionSkillDeck(0)!.SkillIdList);
        Assert.True(DataGame.Instance.ClientStoredData.Push);
        Own.AddPet(new() { DataId = 1, EquipState = 1 });
        Wait(12);
        Assert.Equal(1, Server.Game.World.Accounts.Find(Player.Instance.UserNo)!.State.GetEquippedPetId());
    }

    void Open(bool hasOwnCopy, Action? change = null)
    {
        Restart(() =>
        {
            Directory.Delete(World, recursive: true);
            ZipFile.ExtractToDirectory(Path.Combine(SourceTree.Root, "tests", "client", "stored-account.zip"), Path.GetDirectoryName(World)!);
            change?.Invoke();
            foreach (var file in hasOwnCopy ? [] : Directory.GetFiles(Data, "d*"))
                File.Delete(file);
        });
        Clock.Now = new(2026, 5, 5, 12, 1, 0, TimeSpan.Zero);
        Enter();
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static byte[] Repack(byte[] state)
    {
        var unpacked = new MemoryStream();
        using (var deflate = new DeflateStream(new MemoryStream(state), CompressionMode.Decompress))
            deflate.CopyTo(unpacked);
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            deflate.Write(Rename(Rename(unpacked.ToArray(), "PetList"), "SkillIdList"));
        return packed.ToArray();
    }

    /// <summary>Renames a member in stored bytes, so that the expected member is missing and an unknown one is present.</summary>
    static byte[] Rename(byte[] stored, string member)
    {
        var name = Encoding.UTF8.GetBytes((char)member.Length + member);
        Assert.True(stored.AsSpan().IndexOf(name) > 0);
        for (int at; (at = stored.AsSpan().IndexOf(name)) > 0;)
            stored[at + 1]++;
        return stored;
    }
}
