using System.Runtime.CompilerServices;
using Google.Protobuf;
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// The batches that the game server has not accepted yet. They can pile up for months without a network, and are saved with every
/// transaction: a batch that did not change keeps its bytes.
/// </summary>
public sealed class BatchListStorage(BackingStoreBase? backingStore, DisplayableTypeModel serializer)
    : ByteStorage<TransactionBatchList>(backingStore, static () => new TransactionBatchList())
{
    private const int BatchesTag = (1 << 3) | (int)WireType.String;

    private readonly ConditionalWeakTable<TransactionBatch, EncodedBatch> encodedBatches = [];

    protected override string LoggerName => "ProtobufStorage";

    protected override TransactionBatchList? Read(Stream stream) => (TransactionBatchList?)serializer.Deserialize(stream, typeof(TransactionBatchList));

    protected override IReadOnlyList<byte[]> Encode(TransactionBatchList? data)
    {
        var parts = new List<byte[]>(data?.Batches.Count ?? 0);
        foreach (var batch in data?.Batches ?? [])
        {
            parts.Add(Encode(batch));
        }

        return parts;
    }

    private byte[] Encode(TransactionBatch batch)
    {
        var stamp = new Stamp(batch.Transactions.Count, batch.PushCount, batch.VariantHash, batch.ServerLabel);
        if (encodedBatches.TryGetValue(batch, out var known) && known.Stamp == stamp)
        {
            return known.Bytes;
        }

        var message = new MemoryStream();
        serializer.Serialize(message, batch);
        var field = new MemoryStream();
        using (var output = new CodedOutputStream(field, leaveOpen: true))
        {
            output.WriteRawTag(BatchesTag);
            output.WriteLength((int)message.Length);
        }

        message.WriteTo(field);
        var bytes = field.ToArray();
        encodedBatches.AddOrUpdate(batch, new EncodedBatch(stamp, bytes));
        return bytes;
    }

    /// <summary>Every change of a batch changes one of these: transactions only come, or only go, and a push counts itself.</summary>
    private readonly record struct Stamp(int Transactions, int PushCount, string? VariantHash, string? ServerLabel);

    private sealed record EncodedBatch(Stamp Stamp, byte[] Bytes);
}
