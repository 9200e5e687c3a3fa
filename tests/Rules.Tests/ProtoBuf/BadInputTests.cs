/*
 * Feeds broken, random, deeply nested and unknown bytes to the serializer and checks that it fails
 * in known ways or skips what it does not know. Read turns spaced hex into a message, and Mutate
 * spoils the bytes of samples from MessageSamples. The random source has a fixed seed and is
 * shared by all rounds, so a failure can be repeated as long as the order of types and draws stays
 * the same.
 */
using Quarn.Core.ProtoBuf;
using Spirefold;
using TransactionSystem;

namespace Rules.Tests.ProtoBuf;

public class BadInputTests
{
    /// <summary>
    /// Compared in full, so wording and double space must match the serializer's message exactly.
    /// </summary>
    private const string LengthMismatch =
        "While parsing a protocol message, the input ended unexpectedly in the middle of a field.  "
        + "This could mean either than the input has been truncated or that an embedded message misreported its own length.";

    private static readonly GeneratedSerializer Serializer = new();

    /// <summary>
    /// 0A opens field 1 with a length: 5 where two bytes are left, 1 which parts the tag 08 from
    /// its value, and FF FF FF FF 0F which reads as -1.
    /// </summary>
    [Theory]
    [InlineData("0A 05 08 01", "a nested message that ends with the input")]
    [InlineData("0A 01 08 01", "one that ends inside a value")]
    [InlineData("0A FF FF FF FF 0F", "one of negative length")]
    public void AMisdeclaredLengthIsNamed(string bytes, string what)
    {
        var error = Record.Exception(() => Read<ProtoLootGrantItem>(bytes));
        Assert.True(error is IOException { Message: LengthMismatch }, $"{what}: {error}");
    }

    [Fact]
    public void MutatedAndRandomBytesFailWithKnownErrorsAndLittleMemory()
    {
        var random = new Random(5);
        foreach (var type in MessageSamples.Types)
        {
            var output = new MemoryStream();
            Serializer.Serialize(output, MessageSamples.Make(type));
            for (var round = 0; round < 60; round++)
            {
                // ToArray gives a new copy each round, so Mutate may write into it without changes
                // piling up.
                var bytes = Mutate(output.ToArray(), random);
                var before = GC.GetAllocatedBytesForCurrentThread();
                var error = Record.Exception(() => Serializer.Deserialize(new MemoryStream(bytes), type));
                Assert.True(error is null or IOException or ArgumentException or InvalidCastException, $"{type}, {Convert.ToHexString(bytes)}: {error}");
                // The limit grows with the real size of the input, so a few bytes that announce a
                // huge length must not cause a huge allocation.
                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 256 * 1024 + 200 * bytes.Length);
            }
        }
    }

    /// <summary>
    /// A thousand levels can be written but must be refused on reading, as unbounded recursion
    /// could overflow the stack, which .NET code cannot catch.
    /// </summary>
    [Fact]
    public void NestingHasABottom()
    {
        Transaction transaction = new CompositeTransaction();
        for (var i = 0; i < 1_000; i++)
            transaction = new CompositeTransaction { Transactions = [transaction] };
        var output = new MemoryStream();
        Serializer.Serialize(output, transaction);
        output.Position = 0;
        Assert.Throws<IOException>(() => Serializer.Deserialize(output, typeof(Transaction)));
    }

    [Fact]
    public void WhatNobodyKnowsIsPassedOver()
    {
        // Field 9 as a varint, as 64 and 32 bits, as text and as a group around a group, then field 1.
        var message = Read<MessageExample>("48 07  49 01 02 03 04 05 06 07 08  4D 01 02 03 04  4A 01 41  4B 53 08 05 54 4C  08 03");
        // The 08 05 inside the groups looks like field 1 too, but is skipped with them.
        Assert.Equal(3, message!.Field1);

        // Field 2 belongs to the base class; with no field that names a subclass the result is
        // null.
        Assert.Null(Read<Transaction>("10 05"));
        // Field 400 announces a building and field 300 a setting: the later one wins.
        Assert.IsType<ProtoSetting>(Read<ProtoData>("82 19 00 E2 12 00"));
        Assert.Equal(TransactionResultType.UnknownProtoDataID, Read<TransactionResult>("CA 06 00 08 07")!.ResultType);
        // Field 5 is interrupted by field 4 and starts again. The second run replaces the first,
        // so the 1 is gone.
        Assert.Equal([5], Read<MergeTilesResult>("8A 07 06 28 01 22 00 28 05")!.UpgradedTiles!);
    }

    [Fact]
    public void TypesThatAreNoMessagesAreRefused()
    {
        Assert.Equal("Invalid type!", Assert.ThrowsAny<Exception>(() => Serializer.Serialize(Stream.Null, "text")).Message);
        Assert.Equal("Invalid type!", Assert.ThrowsAny<Exception>(() => Read<string>("")).Message);
    }

    /// <summary>
    /// FromHexString accepts no spaces, so the grouping is removed first.
    /// </summary>
    private static T? Read<T>(string hex) where T : class =>
        (T?)Serializer.Deserialize(new MemoryStream(Convert.FromHexString(hex.Replace(" ", ""))), typeof(T));

    /// <summary>
    /// One time in six, or when there are no bytes, the input becomes 1 to 63 random ones, so the
    /// overwriting below has something to index. One to three bytes are then overwritten, and one
    /// time in three the end is cut off, possibly down to nothing.
    /// </summary>
    private static byte[] Mutate(byte[] bytes, Random random)
    {
        if (bytes.Length == 0 || random.Next(6) == 0)
            random.NextBytes(bytes = new byte[random.Next(1, 64)]);
        for (var i = random.Next(1, 4); i > 0; i--)
            bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
        return random.Next(3) == 0 ? bytes[..random.Next(bytes.Length)] : bytes;
    }
}
