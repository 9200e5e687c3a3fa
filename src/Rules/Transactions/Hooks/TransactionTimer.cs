/*
 * Measures two spans of one transaction, requesting data and processing, and gives them out as log
 * data together with the result type. Each span needs its start call before its stop call; a stop
 * without a start warns, returns false and changes nothing. ToLogEventData can be called at any
 * time and shows the state so far.
 */
using System.Diagnostics;
using Quarn.Core.QLogger;

namespace TransactionSystem.Hooks;

/// <summary>How long the server took for one transaction.</summary>
public sealed class TransactionTimer(Transaction transaction)
{
    private readonly Stopwatch request = new();
    private readonly Stopwatch processing = new();
    /// <summary>
    /// Stays NotProcessed until processing has been stopped properly.
    /// </summary>
    private TransactionResultType resultType = TransactionResultType.NotProcessed;

    public bool StartRequestDataTimer()
    {
        // Starting again after a stop adds to the earlier time, as nothing resets the watch: 30 ms
        // and then 20 ms are logged as 50.
        request.Start();
        return true;
    }

    public bool StopRequestDataTimer() => Stop(request, "Attempting to stop RequestDataStopwatch but not currently running");

    public bool StartProcessing()
    {
        processing.Start();
        return true;
    }

    public bool StopProcessing(TransactionResultType type)
    {
        var stopped = Stop(processing, "Attempting to stop Processing Stopwatch but not currently running");
        // The type is taken over only when the watch was running, so a stray second stop cannot
        // replace the recorded result.
        resultType = stopped ? type : resultType;
        return stopped;
    }

    public Dictionary<string, object?> ToLogEventData() => new()
    {
        ["transactionType"] = transaction.GetType().FullName,
        ["requestMs"] = request.ElapsedMilliseconds,
        ["processingMs"] = processing.ElapsedMilliseconds,
        ["result"] = resultType.ToString(),
    };

    private static bool Stop(Stopwatch stopwatch, string warning)
    {
        if (!stopwatch.IsRunning)
        {
            Log<TransactionTimer>.Warn(warning);
            return false;
        }

        stopwatch.Stop();
        return true;
    }
}
