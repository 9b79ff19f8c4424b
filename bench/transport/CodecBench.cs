using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using GameStruct;
using Ostrel;

namespace Bench.Transport;

/// <summary>Our codec beside the platform's JSON with Deflate, for the same objects.</summary>
static class CodecBench
{
    static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { MakeStorage } },
    };

    public static void Run()
    {
        var storage = RichAccount.Make();
        Compare("full synchronisation", new PropertySyncReqPacket { Storage = storage });
        Compare("login: equipment", new ConnectEquipmentNotifyPacket { EquipmentList = [.. storage.EquipmentList.Values.SelectMany(static kind => kind.Values).SelectMany(static rows => rows.Values)] });
        Compare("login: achievements", new ConnectAchievementNotifyPacket { AchievementList = [.. storage.AchievementList.Values] });
        Compare("login: user", new ConnectUserNotifyPacket { UserProperty = storage.UserProp });
    }

    static void Compare<T>(string name, T message)
    {
        var (ours, theirs) = (MessageCodec.Pack(message), JsonPack(message));
        var pack = Report.Time(() => MessageCodec.Pack(message));
        var unpack = Report.Time(() => MessageCodec.Unpack<T>(ours, 0, ours.Length));
        var jsonPack = Report.Time(() => JsonPack(message));
        var jsonUnpack = Report.Time(() => JsonUnpack<T>(theirs));
        Report.Line($"{name}, bytes (JSON)", $"{ours.Length} ({theirs.Length})");
        Report.Line($"{name}, encode ms (share of JSON)", $"{pack:0.000} ({pack / jsonPack:0.00})");
        Report.Line($"{name}, decode ms (share of JSON)", $"{unpack:0.000} ({unpack / jsonUnpack:0.00})");
    }

    static void MakeStorage(JsonTypeInfo type)
    {
        if (type.Type == typeof(PropertyStorage))
            type.CreateObject = static () => new PropertyStorage(false);
    }

    static byte[] JsonPack<T>(T message)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            JsonSerializer.Serialize(deflate, message, Json);
        return packed.ToArray();
    }

    static T? JsonUnpack<T>(byte[] packed)
    {
        using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<T>(deflate, Json);
    }
}
