using Quarn.Core.ProtoBuf;

namespace Spirefold.Authoring;

/// <summary>All records of the game. Their order matters where the game takes the first that fits.</summary>
internal static class GameData
{
    public static IEnumerable<ProtoData> Records =>
    [
        .. Currencies.All,
    ];

    public static byte[] Write()
    {
        var database = new ProtoDatabase { Data = Records.ToDictionary(static r => r.id, static ProtoData? (r) => r) };
        var file = new MemoryStream();
        new GeneratedSerializer().Serialize(file, database);
        return file.ToArray();
    }
}
