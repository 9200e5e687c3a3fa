/*
 * Checks the wire format from two sides. Every sample is written, read and written again, which
 * shows that reader and writer agree with each other but not that the format is right. The known
 * bytes close that gap by comparing the writer's output with fixed hex.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;
using Spirefold;
using TransactionSystem;

namespace Rules.Tests.ProtoBuf;

public class GeneratedSerializerTests
{
    private static readonly GeneratedSerializer Serializer = new();

    [Fact]
    public void EveryMessageSurvivesTheTrip()
    {
        foreach (var type in MessageSamples.Types)
        {
            var message = MessageSamples.Make(type);
            var bytes = Write(message);
            var copy = Serializer.Deserialize(new MemoryStream(bytes), type);
            // IsType wants the exact class, so a subclass read back as its base is caught.
            Assert.IsType(message.GetType(), copy);
            Assert.Equivalent(message, copy, strict: true);

            // The bytes tell the order of elements too.
            Assert.Equal(bytes, Write(copy));
        }
    }

    /// <summary>Bytes that stored files and the game server hold, worked out by hand.</summary>
    public static TheoryData<string, object> KnownBytes => new()
    {
        { "08 01 10 01 18 01", new MessageExample { Field1 = 1, Field2 = -1, Field3 = true } },
        { "08 FF FF FF FF FF FF FF FF FF 01", new MessageExample { Field1 = -1 } },
        { "0A 04 08 00 12 00", new MapExamplePrimitive { Field = new() { [0] = "" } } },
        { "0A 02 12 00", new MapReferencePrimitive { Field = [new() { Value = "" }] } },
        { "08 80 C0 C6 B8 98 04 10 78", new DateTimeOffset(1, 1, 1, 2, 0, 0, TimeSpan.FromHours(2)) },
        { "0A 10 33 22 11 00 55 44 77 66 88 99 AA BB CC DD EE FF", new Guid("00112233-4455-6677-8899-aabbccddeeff") },

        // Records
        { "E2 12 00", new ProtoSetting() },
        { "82 19 04 12 00 4A 00", new ProtoBuilding() },
        { "A2 1F 07 62 00 6A 00 82 01 00", new ProtoStoreEntry() },
        { "82 19 05 25 00 00 80 3F 0A 01 61", new ProtoCityLootDropWeighted { ItemId = "a", Weight = 1 } },
        { "", new ProtoProjectDescriptionIcon() },
        { "2A 00 BA 01 00", new TileData() },

        // Transactions
        { "E2 1B 00", new AcceptTermsOfService() },
        { "E2 1F 02 10 00", new CheatSetBlobFlag { Delta = 0 } },
        { "B2 19 05 EA 1C 00 0A 00", new SetLastSeenStorage() },
        { "B2 19 07 AA 1B 02 20 01 0A 00 10 05", new VisitCity { HostPlayerId = -1, ChecksumAtBeginning = 5 } },
        { "B2 19 0A F2 1C 05 40 05 40 AC 02 0A 00", new MergeTiles { Targets = [5, 300] } },

        // Results and batches
        { "9A 07 00", new CollectBankResult() },
        { "8A 07 04 28 0C 28 00 08 21", new MergeTilesResult { UpgradedTiles = [12, 0], ResultType = TransactionResultType.NotEnoughCurrency } },
        { "2A 12 0A 10 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00", new TransactionBatch() },
        { "1A 00", new BatchEndpointArgs { Cas = new Cas(0) } },
        { "30 00", new InitResult { TTL = 0 } },
    };

    /// <summary>
    /// Some fields write negatives as zigzag (Field2 = -1 is 01), others in ten bytes (Field1 =
    /// -1). Subclass fields come before those of the base: VisitCity writes field 406, which holds
    /// 437, and only then the checksum 10 05. Lists repeat the tag for each element, as in 40 05 40
    /// AC 02 for 5 and 300. The date holds local ticks, where two hours are 72,000,000,000 and
    /// zigzag doubles them to 144,000,000,000, and then the offset as 120 minutes.
    /// </summary>
    [Theory]
    [MemberData(nameof(KnownBytes))]
    public void WritesTheKnownBytes(string expected, object message) =>
        Assert.Equal(expected.Replace(" ", ""), Convert.ToHexString(Write(message)));

    /// <summary>
    /// ToArray returns the whole content whatever the position, so the stream needs no rewinding.
    /// </summary>
    private static byte[] Write(object? value)
    {
        var stream = new MemoryStream();
        Serializer.Serialize(stream, value);
        return stream.ToArray();
    }
}
