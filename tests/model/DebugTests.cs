using GameStruct;

namespace Tests.Model;

/// <summary>Does not run in parallel with other tests, because the whole model writes to this log.</summary>
[Collection("model log")]
public sealed class DebugTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("log");

    public DebugTests()
    {
        Debug.Folder = folder.FullName;
        Debug.Clock = new StoppedClock();
        Debug.writeConsole = false;
    }

    public void Dispose()
    {
        (Debug.logEnable, Debug.writeConsole, Debug.Folder, Debug.Clock) = (false, true, "", TimeProvider.System);
        folder.Delete(true);
    }

    [Fact]
    public void The_log_is_off_until_a_server_turns_it_on()
    {
        Debug.LogError("unseen");
        Assert.Empty(folder.GetFileSystemInfos());

        Debug.logEnable = true;
        Debug.Log("table read", true);
        var store = new PropertyStorage(true);
        store.AddPet(new PetProperty { UserNo = 7, DataId = 3 });
        store.AddPet(new PetProperty { UserNo = 7, DataId = 3 });

        var lines = File.ReadAllLines(Path.Combine(folder.FullName, "log", "2024-3-7", "09.txt"));
        Assert.StartsWith("2024-03-07 09:05:00 40 ", lines[0]);
        Assert.Contains($"DebugTests.cs {nameof(The_log_is_off_until_a_server_turns_it_on)} ", lines[0]);
        Assert.EndsWith("LOG table read", lines[0]);
        Assert.EndsWith("ERROR already exists, userNo:7, dataId:3", lines[1]);
        Assert.Equal(["already exists, userNo:7, dataId:3"],
            File.ReadAllLines(Path.Combine(folder.FullName, "error_log", "20240307_09.txt")));
    }

    sealed class StoppedClock : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => new(2024, 3, 7, 9, 5, 0, 40, TimeSpan.Zero);
    }
}

[CollectionDefinition("model log", DisableParallelization = true)]
public sealed class ModelLog;
