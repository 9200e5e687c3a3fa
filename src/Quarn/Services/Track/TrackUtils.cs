using System.Buffers.Binary;

namespace Quarn.Qdk.Services.Track;

public static class TrackUtils
{
    /// <summary>Even for a server, odd for a player's program.</summary>
    public static long GenerateAppLoadId(bool generateForServer)
    {
        var random = BinaryPrimitives.ReadInt64LittleEndian(Guid.NewGuid().ToByteArray().AsSpan(8));
        return Valid(generateForServer ? random & ~1 : random | 1);
    }

    /// <summary>What requests to the services carry.</summary>
    public static long ComputeServerLoadId(long appLoadId) => Valid(appLoadId & ~1);

    private static long Valid(long id) => id == long.MinValue ? id + 2 : id;
}
