using System.Diagnostics;
using System.Globalization;
using Quarn.Core.JsonUtil;

namespace TransactionSystem;

/// <summary>Measures one operation of the processor. The latest measures go to the remote log now and then, as the game data says.</summary>
public sealed class ClientTransactionMetrics : IDisposable
{
    private readonly Collected collected;

    private readonly ClientTransactionProcessor ctp;
    private readonly OperationType operationType;
    private readonly string? transactionType;
    private readonly DateTimeOffset startTime;
    private readonly Stopwatch stopwatch = Stopwatch.StartNew();
    private readonly Dictionary<string, long> milestoneOffsets = [];

    public ClientTransactionMetrics(ClientTransactionProcessor transactionProcessor, OperationType operationType, Transaction? transaction)
    {
        ctp = transactionProcessor;
        collected = ctp.SinceLastSend;
        this.operationType = operationType;
        transactionType = transaction?.GetType().FullName;
        startTime = ctp.Context.TimeContext.UtcNow;
        collected.Counts[operationType] = collected.Counts.GetValueOrDefault(operationType) + 1;
    }

    private ProtoSetting? SampleRate => ctp.Context.ProtoDB.GetSetting(Settings.CtpExecutionMonitorSampleRate);

    /// <summary>Each name once.</summary>
    public void AddMilestone(string milestone) => milestoneOffsets.Add(milestone, stopwatch.ElapsedMilliseconds);

    public void Dispose()
    {
        stopwatch.Stop();
        collected.Operations.Add(GetLogData());
        if (collected.Operations.Count > ctp.Context.ProtoDB.GetSetting(Settings.CtpExecutionMonitorMaxRecentOperations))
        {
            collected.Operations.RemoveAt(0);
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
        if (secondsBetween < 1 || collected.Watch.Elapsed.TotalSeconds < secondsBetween)
        {
            return false;
        }

        int rate = SampleRate;
        return rate > 0 && Random.Shared.Next(rate) == 0;
    }

    /// <summary>What goes to the remote log. The next one begins anew.</summary>
    internal Dictionary<string, string> TakeSummary()
    {
        var batches = ctp.Batcher.BatchList.Batches;
        var entry = new Dictionary<string, string>
        {
            ["logName"] = "ctpOperationMetrics",
            ["recentOperations"] = Json.Serialize(Enumerable.Reverse(collected.Operations).ToList()),
            ["batcherTransactionQueueLength"] = ToText(batches.Sum(static b => b.Transactions.Count)),
            ["batcherBatchQueueLength"] = ToText(batches.Count),
            ["batcherMaxTransactionCount"] = ToText(ctp.Batcher.MaxTransactionsPerBatch),
            ["lapsedMsBetweenLogs"] = ToText(collected.Watch.ElapsedMilliseconds),
            ["sample_rate"] = (string?)SampleRate ?? "",
        };
        foreach (var (type, count) in collected.Counts)
        {
            entry["operationCount" + type] = ToText(count);
        }

        collected.Operations.Clear();
        collected.Counts.Clear();
        collected.Watch.Restart();
        return entry;
    }

    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>What the next message to the remote log will tell.</summary>
    internal sealed class Collected
    {
        public List<Dictionary<string, string>> Operations { get; } = [];

        public Dictionary<OperationType, int> Counts { get; } = [];

        public Stopwatch Watch { get; } = Stopwatch.StartNew();
    }
}
