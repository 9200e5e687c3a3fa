using System.Diagnostics;
using System.Globalization;
using Quarn.Core.JsonUtil;

namespace TransactionSystem;

/// <summary>Measures one operation of the processor. The latest measures go to the remote log now and then, as the game data says.</summary>
public sealed class ClientTransactionMetrics : IDisposable
{

    private static readonly List<Dictionary<string, string>> RecentOperations = [];
    private static readonly Dictionary<OperationType, int> OperationCounts = [];
    private static readonly Stopwatch LastSendStopwatch = new();
    private static readonly Random Rand = new();

    private readonly ClientTransactionProcessor ctp;
    private readonly OperationType operationType;
    private readonly string? transactionType;
    private readonly DateTimeOffset startTime;
    private readonly Stopwatch stopwatch = Stopwatch.StartNew();
    private readonly Dictionary<string, long> milestoneOffsets = [];

    public ClientTransactionMetrics(ClientTransactionProcessor transactionProcessor, OperationType operationType, Transaction? transaction)
    {
        ctp = transactionProcessor;
        this.operationType = operationType;
        transactionType = transaction?.GetType().FullName;
        startTime = ctp.Context.TimeContext.UtcNow;
        LastSendStopwatch.Start();
        OperationCounts[operationType] = OperationCounts.GetValueOrDefault(operationType) + 1;
    }

    private ProtoSetting? SampleRate => ctp.Context.ProtoDB.GetSetting(Settings.CtpExecutionMonitorSampleRate);

    /// <summary>Each name once.</summary>
    public void AddMilestone(string milestone) => milestoneOffsets.Add(milestone, stopwatch.ElapsedMilliseconds);

    public void Dispose()
    {
        stopwatch.Stop();
        RecentOperations.Add(GetLogData());
        if (RecentOperations.Count > ctp.Context.ProtoDB.GetSetting(Settings.CtpExecutionMonitorMaxRecentOperations))
        {
            RecentOperations.RemoveAt(0);
        }

        if (ShouldSendLog())
        {
            ctp.Context.ServiceLocator.SplunkLog?.Service.Log("Info", TakeSummary());
        }
    }

    internal Dictionary<string, string> GetLogData()
    {
        var data = new Dictionary<string, string>
        {
            ["operationType"] = operationType.ToString(),
            ["startTime"] = startTime.ToString(CultureInfo.InvariantCulture),
            ["durationMs"] = ToText(stopwatch.ElapsedMilliseconds),
        };
        if (!string.IsNullOrEmpty(transactionType))
        {
            data["transaction"] = transactionType;
        }

        foreach (var (milestone, offset) in milestoneOffsets)
        {
            data["milestone" + milestone] = ToText(offset);
        }

        return data;
    }

    internal bool ShouldSendLog()
    {
        long secondsBetween = ctp.Context.ProtoDB.GetSetting(Settings.CtpExecutionMonitorMinLapsed);
        if (secondsBetween < 1 || LastSendStopwatch.Elapsed.TotalSeconds < secondsBetween)
        {
            return false;
        }

        int rate = SampleRate;
        return rate > 0 && Rand.Next(rate) == 0;
    }

    /// <summary>What goes to the remote log. The next one begins anew.</summary>
    internal Dictionary<string, string> TakeSummary()
    {
        var batches = ctp.Batcher.BatchList.Batches;
        var entry = new Dictionary<string, string>
        {
            ["logName"] = "ctpOperationMetrics",
            ["recentOperations"] = Json.Serialize(Enumerable.Reverse(RecentOperations).ToList()),
            ["batcherTransactionQueueLength"] = ToText(batches.Sum(static b => b.Transactions.Count)),
            ["batcherBatchQueueLength"] = ToText(batches.Count),
            ["batcherMaxTransactionCount"] = ToText(ctp.Batcher.MaxTransactionsPerBatch),
            ["lapsedMsBetweenLogs"] = ToText(LastSendStopwatch.ElapsedMilliseconds),
            ["sample_rate"] = (string?)SampleRate ?? "",
        };
        foreach (var (type, count) in OperationCounts)
        {
            entry["operationCount" + type] = ToText(count);
        }

        RecentOperations.Clear();
        OperationCounts.Clear();
        LastSendStopwatch.Restart();
        return entry;
    }

    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);
}
