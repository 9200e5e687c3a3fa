namespace TransactionSystem;

/// <summary>The bytes of a batch, and what the batch was like.</summary>
internal sealed record EncodedBatch(byte[] Bytes, int Transactions, int PushCount, string? VariantHash, string? ServerLabel)
{
    /// <summary>Every change of a batch changes one of these: transactions only come, or only go, and a push counts itself.</summary>
    public bool IsRightFor(TransactionBatch batch) =>
        Transactions == batch.Transactions.Count
        && PushCount == batch.PushCount
        && VariantHash == batch.VariantHash
        && ServerLabel == batch.ServerLabel;
}
