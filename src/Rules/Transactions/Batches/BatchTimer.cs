/*
 * Measures a batch, its commit and each of its transactions, and offers the figures as a log
 * event. ShouldTrack decides by chance whether a batch is measured. Start has to come first,
 * because it registers the transactions that the later calls look up; End stops the clock and
 * stores the result that the event reports.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quarn.Core.QLogger;
using TransactionSystem.Hooks;

namespace TransactionSystem;

/// <summary>How long the server took for one batch, and for each of its transactions.</summary>
public sealed class BatchTimer : IEventLoggerEvent
{
    /// <summary>
    /// Shared by all timers and replaced whenever ShouldTrack reads a positive rate.
    /// </summary>
    private static int sampleRate = 10000;

    private readonly Stopwatch batch = new();
    private readonly Stopwatch commit = new();
    private readonly Dictionary<Transaction, TransactionTimer> transactions = [];
    private BatchResultType result;

    /// <summary>True for one batch in as many as the game data says.</summary>
    public static bool ShouldTrack(OperationContext context)
    {
        int rate = context.TransactionContext.ProtoDB.GetSetting(Settings.BatchExecutionLogSampleRate);
        if (rate <= 0)
        {
            return false;
        }

        sampleRate = rate;
        // Next returns 0 up to rate - 1, so a rate of 1 tracks every batch and a rate of 100 about
        // one in a hundred.
        return Random.Shared.Next(rate) == 0;
    }

    public void Start(IEnumerable<Transaction> batchTransactions)
    {
        foreach (var transaction in batchTransactions)
        {
            transactions[transaction] = new TransactionTimer(transaction);
        }

        batch.Start();
    }

    public void End(BatchResultType resultType)
    {
        batch.Stop();
        result = resultType;
    }

    /// <summary>
    /// Returns false for a transaction that Start was not given; Find logs a warning then, and
    /// nothing is thrown.
    /// </summary>
    public bool StartTransactionRequestData(Transaction transaction) => Find(transaction)?.StartRequestDataTimer() ?? false;

    public bool EndTransactionRequestData(Transaction transaction) => Find(transaction)?.StopRequestDataTimer() ?? false;

    public bool StartTransactionProcess(Transaction transaction) => Find(transaction)?.StartProcessing() ?? false;

    public bool EndTransactionProcess(Transaction transaction, TransactionResultType resultType) =>
        Find(transaction)?.StopProcessing(resultType) ?? false;

    /// <summary>
    /// A stopwatch continues from its earlier total, so several commits in one batch add up.
    /// </summary>
    public void StartCommit() => commit.Start();

    public void EndCommit() => commit.Stop();

    public string GetEventLogType() => "batch_timer";

    public object GetEventLogData() => new Dictionary<string, object?>
    {
        ["result"] = result.ToString(),
        ["transactions"] = transactions.Values.Select(static t => t.ToLogEventData()).ToList(),
        ["elapsedMs"] = batch.ElapsedMilliseconds,
        ["commitMs"] = commit.ElapsedMilliseconds,
        ["sampleRate"] = sampleRate,
    };

    /// <summary>
    /// The compiler fills in caller, so the warning names the public method that was used.
    /// </summary>
    private TransactionTimer? Find(Transaction transaction, [CallerMemberName] string caller = "")
    {
        if (!transactions.TryGetValue(transaction, out var timer))
        {
            Log<BatchTimer>.Warn("{0} called with unknown transaction {1}", caller, transaction);
        }

        return timer;
    }
}
