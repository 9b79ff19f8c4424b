using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Engine.Storage;

namespace Tests.Engine;

public sealed class StorageTests : GameTest, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public sealed class Settings
    {
        public string Name = "";
        public int[] Values = [];
        public Dictionary<string, List<long>> Nested { get; set; } = [];
    }

    void Save(string key, Settings settings)
    {
        var store = new SaveStore(new(folder));
        store.Save(key, settings);
        store.Finish();
    }

    [Fact]
    public void Records_come_back_as_they_were_saved()
    {
        Save("settings", new Settings { Name = "한", Values = [1, 2], Nested = { ["a"] = [3] } });
        var back = new SaveStore(new(folder)).Load<Settings>("settings")!;
        Assert.Equal(("한", 2, 3L), (back.Name, back.Values[1], back.Nested["a"][0]));
        Assert.False(new SaveStore(new(folder)).Has("other"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, "save.json")));
    }

    [Theory]
    [InlineData("}", "")]
    [InlineData("settings", "sett\u00ffngs")]
    [InlineData("settings", "settinks")]
    [InlineData("Name", "Nane")]
    [InlineData("new", "neu")]
    public void A_damaged_store_is_set_aside_and_its_backup_used(string whole, string damaged)
    {
        Start(new GameSetup { Content = "", Assets = "", Data = folder });
        Save("settings", new Settings { Name = "old" });
        Save("settings", new Settings { Name = "new" });
        Change("save.json", whole, damaged);

        Assert.Equal("old", new SaveStore(new(folder)).Load<Settings>("settings")?.Name);
        Assert.True(File.Exists(Path.Combine(folder, "save.json.broken")));
    }

    [Theory]
    [InlineData("save.json", "\"checksum\": .*", "")]
    [InlineData("save.json", "(?s)\"settings\": {.*?\n  }", "\"settings\": { \"Name\": \"edited\" }")]
    [InlineData("save.backup.json", "old", "odd")]
    public void A_store_edited_by_hand_is_used_without_a_checksum_or_a_sound_backup(string file, string before, string after)
    {
        Save("settings", new Settings { Name = "old" });
        Save("settings", new Settings { Name = "new" });
        Change("save.json", "new", "edited");
        Change(file, before, after);

        Assert.Equal("edited", new SaveStore(new(folder)).Load<Settings>("settings")?.Name);
    }

    void Change(string file, string before, string after)
    {
        var path = Path.Combine(folder, file);
        File.WriteAllText(path, Regex.Replace(File.ReadAllText(path, Encoding.Latin1), before, after), Encoding.Latin1);
    }

    [Theory]
    [InlineData("\"Name\": 5, \"Values\": [7]", "old", 7)]
    [InlineData("\"Name\": \"new\", \"Values\": \"7\"", "new", 1)]
    public void A_value_that_cannot_be_read_comes_from_the_backup_and_the_others_stay(string members, string name, int value)
    {
        Save("settings", new Settings { Name = "old", Values = [1] });
        Save("settings", new Settings { Name = "old", Values = [1] });
        File.WriteAllText(Path.Combine(folder, "save.json"), $"{{\"settings\": {{{members}}}}}");

        for (var start = 0; start < 3; start++)
        {
            var store = new SaveStore(new(folder));
            var settings = store.Load<Settings>("settings")!;
            Assert.Equal((name, value), (settings.Name, settings.Values[0]));
            store.Save("settings", settings);
            store.Finish();
        }

        Assert.Contains(members, File.ReadAllText(Path.Combine(folder, "save.json.broken")), StringComparison.Ordinal);
        Assert.False(new SaveStore(new(folder)).Restore<Settings>(File.ReadAllBytes(Path.Combine(folder, "save.json.broken")), "settings"));
    }

    [Fact]
    public void A_full_disk_is_reported_and_leaves_the_old_file()
    {
        var log = new List<string>();
        Start(new GameSetup { Content = "", Assets = "", Data = folder, Log = log.Add });
        Assert.True(Game.Files.Write("a", [1]));
        Directory.CreateDirectory(Path.Combine(folder, "a.new"));
        Assert.False(Game.Files.Write("a", [2]));
        Assert.Equal([1], Game.Files.Read("a")!);
        Assert.Single(log);
    }

    /// <summary>Writes nothing more after this number of writes, like a power failure.</summary>
    sealed class LastBreath(string folder, int writes) : DataFiles(folder)
    {
        int left = writes;

        public override bool Write(string name, ReadOnlySpan<byte> data) => left-- > 0 && base.Write(name, data);
    }

    [Fact]
    public void Files_that_belong_together_change_together_whenever_the_game_ends()
    {
        var seen = new HashSet<string>();
        for (var writes = 0; writes < 6; writes++)
        {
            var before = new JointFiles(new(folder), "d");
            before.Write(Rows([1], [1], [1]));
            before.Finish();
            var dying = new JointFiles(new LastBreath(folder, writes), "d");
            dying.Write(Rows([2], [2], null));
            dying.Finish();

            var after = new JointFiles(new(folder), "d");
            var found = State(after);
            after.Finish();
            Assert.Equal(found, State(new(new(folder), "d")));
            seen.Add(found);
        }

        Assert.Equal(["1 1 1", "2 2 -"], seen);
        Assert.False(File.Exists(Path.Combine(folder, "d")));

        static Dictionary<int, byte[]?> Rows(params byte[]?[] rows) => rows.Index().ToDictionary(static row => row.Index, static row => row.Item);
        static string State(JointFiles files) =>
            string.Join(' ', Enumerable.Range(0, 3).Select(number => files.Has(number) ? $"{files.Read(number)![0]}" : "-"));
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, 5)]
    public void A_damaged_numbered_file_is_not_read_unless_it_is_too_old_for_a_hash(bool isOld, int? first)
    {
        Start(new GameSetup { Content = "", Assets = "", Data = folder });
        var files = new JointFiles(new(folder), "d");
        files.Write([new(1, [4, 2])]);
        files.Finish();
        var path = Path.Combine(folder, "d1");
        File.WriteAllBytes(path, [5, .. File.ReadAllBytes(path)[1..(isOld ? 2 : ^0)]]);

        Assert.Equal(first, files.Read(1)?[0]);
    }
}
