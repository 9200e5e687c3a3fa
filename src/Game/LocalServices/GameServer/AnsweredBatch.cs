namespace Spirefold;

/// <summary>
/// A batch with its answer. A device that never got the answer, or stopped before it could save, sends the batch again, perhaps with
/// more in it: what the server has done already, it must not do twice.
/// </summary>
internal sealed record AnsweredBatch(Guid Guid, IReadOnlyList<string> Transactions, IReadOnlyList<TransactionResult> Results)
{
    /// <summary>The answer in Base64, and below it each transaction as it was sent.</summary>
    public static AnsweredBatch Parse(string text)
    {
        var lines = text.Split('\n');
        var info = ProtobufHelper.DeserializeFromBase64Protobuf<LastBatchInfo>(lines[0])!;
        return new AnsweredBatch(info.Guid, lines[1..], info.BatchResult!.TransactionResults);
    }

    public static string[] Encode(TransactionBatch batch) =>
        [.. batch.Transactions.Select(static t => t is null ? "-" : ProtobufHelper.SerializeToBase64Protobuf(t))];

    /// <summary>The results for the first transactions of the batch that need no second run.</summary>
    public IReadOnlyList<TransactionResult> GetResultsFor(IReadOnlyList<string> transactions) =>
        // Without a success nothing was done. With one, a device that knows the answer has taken that transaction out.
        transactions.Take(Transactions.Count).SequenceEqual(Transactions) && Results.Any(static r => r.ResultType == TransactionResultType.Success)
            ? Results
            : [];

    public override string ToString() => string.Join(
        '\n',
        Transactions.Prepend(ProtobufHelper.SerializeToBase64Protobuf(
            new LastBatchInfo { Guid = Guid, BatchResult = new BatchResult { TransactionResults = [.. Results] } })));
}
