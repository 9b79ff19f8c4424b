using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using GameStruct;
using Ostrel;
using Server.Rules;

namespace Bench.Transport;

/// <summary>Compares the message codec with the platform's JSON and Deflate on the same objects.</summary>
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
        Compare("full synchronisation", [Trial.Of(new PropertySyncReqPacket { Storage = storage })]);
        Trial[] login = [.. Snapshots.Of(storage).Select(static message => Trial.Of((dynamic)message.Body!))];
        Compare($"login, {login.Length} messages", login);
    }

    static void Compare(string name, Trial[] messages)
    {
        double Time(Func<Trial, Action> way) => Report.Time(() => Array.ForEach(messages, message => way(message)()));

        var (pack, unpack) = (Time(static message => message.Pack), Time(static message => message.Unpack));
        var (jsonPack, jsonUnpack) = (Time(static message => message.PackJson), Time(static message => message.UnpackJson));
        var (bytes, jsonBytes) = (messages.Sum(static message => message.Bytes), messages.Sum(static message => message.JsonBytes));
        Report.Line($"{name}, bytes (JSON)", $"{bytes} ({jsonBytes})");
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

    /// <summary>A message with its packed size in both formats, and the calls that pack and unpack it.</summary>
    sealed record Trial(int Bytes, int JsonBytes, Action Pack, Action Unpack, Action PackJson, Action UnpackJson)
    {
        public static Trial Of<T>(T message)
        {
            var (ours, theirs) = (MessageCodec.Pack(message), JsonPack(message));
            return new(
                ours.Length, theirs.Length, () => MessageCodec.Pack(message), () => MessageCodec.Unpack<T>(ours, 0, ours.Length),
                () => JsonPack(message), () => JsonUnpack<T>(theirs));
        }
    }
}
