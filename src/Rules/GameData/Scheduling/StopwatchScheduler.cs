using System.Diagnostics;

namespace Spirefold;

/// <summary>Runs on real time, from its construction on.</summary>
public sealed class StopwatchScheduler : UnsortedListScheduler
{
    private readonly Stopwatch stopwatch = new();

    public StopwatchScheduler(bool startImmediately)
    {
        if (startImmediately)
        {
            stopwatch.Start();
        }
    }

    public override TimeSpan Elapsed => stopwatch.Elapsed;
}
