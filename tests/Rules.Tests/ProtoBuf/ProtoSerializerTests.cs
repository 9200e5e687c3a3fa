/*
 * Checks the ProtoSerializer layer, which reports a failed read as a result with an error code
 * instead of letting an exception out, and which can show a message as text. Callers have to look
 * at IsSuccessful before they use the value.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Core.Util;
using Spirefold;

namespace Rules.Tests.ProtoBuf;

public class ProtoSerializerTests
{
    private readonly ProtoSerializer serializer = new();

    [Fact]
    public void AFailedReadIsAResult()
    {
        var bytes = serializer.Serialize(new ProtoLootGrantItem { Grant = new() { Amount = 3 } });
        Assert.Equal(3, serializer.Deserialize<ProtoLootGrantItem>(bytes).SuccessValue.DeserializedObject!.Grant!.Amount);
        // Empty input counts as success with a null object, so success alone does not promise a
        // message.
        Assert.Null(serializer.Deserialize<TransactionSystem.Transaction>([]).SuccessValue.DeserializedObject);

        // One byte less leaves the last field incomplete.
        var cut = serializer.Deserialize<ProtoLootGrantItem>(bytes[..^1]);
        Assert.False(cut.IsSuccessful);
        Assert.Equal((DeserializationError.InvalidFormat, "Unable to deserialize protocol buffer."), (cut.ErrorValue, cut.ErrorInfo!.Message));
        // Well-formed bytes of another record class are a failed result too.
        Assert.False(serializer.Deserialize<ProtoGrant>(serializer.Serialize(new ProtoSetting())).IsSuccessful);
    }

    /// <summary>
    /// Members that were not set are left out, enum values appear by name, and compact keeps
    /// everything on one line.
    /// </summary>
    [Fact]
    public void DisplayShowsWhatIsSet() => Assert.Equal(
        "ProtoLootTable { LootItems = [ ProtoLootGrantItem { Grant = ProtoGrantEntry { Amount = 3, GrantType = Currency }, Weight = 2 } ] }",
        serializer.Display(new ProtoLootTable { LootItems = [new() { Grant = new() { Amount = 3, GrantType = ProtoGrantItemType.Currency }, Weight = 2 }] }, compact: true));
}
