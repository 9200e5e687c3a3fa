using Google.Protobuf;
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// The batches that the game server has not accepted yet. They can pile up for months without a network, and are saved with every
/// transaction. So a batch that did not change keeps its bytes, and a long queue has a second file for what came last: the first one
/// then stays as it is.
/// </summary>
public sealed class BatchListStorage(BackingStoreBase backingStore, BackingStoreBase restStore, DisplayableTypeModel serializer)
    : IObjectStorage<TransactionBatchList>
{
    private const int BatchesTag = (1 << 3) | (int)WireType.String;

    /// <summary>In bytes. A queue that is no longer than this has one file.</summary>
    private const int MaxRest = 64 * 1024;

    private readonly ProtobufStorage<TransactionBatchList> start = new(backingStore, serializer, static () => new TransactionBatchList());
    private readonly ProtobufStorage<TransactionBatchList> rest = new(restStore, serializer);

    public BackingStoreBase BackingStore => backingStore;

    public TransactionBatchList Load()
    {
        var list = start.Load()!;
        list.Batches.AddRange(rest.Load()?.Batches ?? []);
        return list;
    }

    public void TakeSnapshot(TransactionBatchList? data)
    {
        var batches = (data?.Batches ?? []).ConvertAll(Encode);
        var kept = CountKept(batches);
        if (kept == 0)
        {
            // The last batch goes on growing.
            kept = GetLength(batches) > MaxRest ? batches.Count - 1 : batches.Count;
            start.TakeEncodedSnapshot(batches[..kept]);
        }

        if (kept < batches.Count || rest.IsDataPresent)
        {
            rest.TakeEncodedSnapshot(kept < batches.Count ? batches[kept..] : null);
        }
    }

    private static int GetLength(IEnumerable<byte[]> batches) => batches.Sum(static b => b.Length);

    /// <summary>How many batches are in the first file, and can stay there. It is written anew when there are none.</summary>
    private int CountKept(List<byte[]> batches)
    {
        var known = start.Snapshot ?? [];
        return GetLength(batches) > MaxRest
            && GetLength(batches.Skip(known.Count)) <= MaxRest
            && batches.Take(known.Count).SequenceEqual(known)
                ? known.Count
                : 0;
    }

    private byte[] Encode(TransactionBatch batch)
    {
        if (batch.Encoded is { } known && known.IsRightFor(batch))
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
        batch.Encoded = new EncodedBatch(field.ToArray(), batch.Transactions.Count, batch.PushCount, batch.VariantHash, batch.ServerLabel);
        return batch.Encoded.Bytes;
    }
}
