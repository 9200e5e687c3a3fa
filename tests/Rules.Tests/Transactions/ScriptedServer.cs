using Quarn.Qdk.Services.Common;

namespace Rules.Tests.Transactions;

/// <summary>Gives the answers that a test has written down, in order; after them every batch succeeds.</summary>
internal sealed class ScriptedServer : IEndpointCaller
{
    public Queue<BatchResult?> BatchAnswers { get; } = new();

    public Func<Pid, InitEndpointResponse> InitAnswer { get; set; } = static _ => new InitEndpointResponse(200, new InitResult { VariantHash = "0" });

    /// <summary>Of each batch as it came: its variants, how often it had come before, and whether the device expected a mismatch.</summary>
    public List<(string? VariantHash, int PushCount, bool MismatchExpected)> Batches { get; } = [];

    public Task<InitEndpointResponse> CallInitEndpointAsync(Pid playerId, long deviceId, string? initLabel) => Task.FromResult(InitAnswer(playerId));

    public Task<BatchEndpointResponse> CallBatchEndpointAsync(Pid playerId, BatchEndpointArgs args)
    {
        var batch = args.Batch!;
        Assert.All(batch.Transactions, static t => Assert.Null(t!.ClientProcessLog));
        Batches.Add((batch.VariantHash, batch.PushCount, args.ChecksumMismatchExpected));
        return Task.FromResult(new BatchEndpointResponse(200, BatchAnswers.TryDequeue(out var answer)
            ? answer
            : new BatchResult { TransactionResults = batch.Transactions.ConvertAll(static _ => new TransactionResult()) }));
    }
}
