/*
 * Compares a suppressed debug line with one suppressed by TraceSource, and adds the cost of an
 * error line that passes the level. Setup sends errors to an appender that discards them, so no
 * output device is measured.
 */
using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Quarn.Core.QLogger;

namespace Spirefold.Benchmarks;

/// <summary>A log line that nobody wants, beside the runtime's own tracing, and one that is written.</summary>
[MemoryDiagnoser]
public class LogLines
{
    private readonly TraceSource peer = new("Bank", SourceLevels.Error);
    private int coins;

    [GlobalSetup]
    public void WriteErrorsToNobody()
    {
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Error, ".*", ["silent"], null)]);
        Config.RegisterAppender("silent", new SilentAppender());
    }

    /// <summary>
    /// The number is boxed and the argument array made before the level is checked, so this call
    /// allocates although it writes nothing.
    /// </summary>
    [Benchmark(Baseline = true)]
    public void TraceSourceBelowItsLevel() => peer.TraceEvent(TraceEventType.Verbose, 0, "Collected {0} coins from {1}", coins, "bank");

    [Benchmark]
    public void BelowItsLevel() => Log<LogLines>.Debug("Collected {0} coins from {1}", coins, "bank");

    [Benchmark]
    public void Written() => Log<LogLines>.Error("Collected {0} coins from {1}", coins, "bank");

    private sealed class SilentAppender : AppenderBase
    {
        public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred) { }
    }
}
