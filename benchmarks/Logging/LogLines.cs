using BenchmarkDotNet.Attributes;
using Quarn.Core.QLogger;

namespace Spirefold.Benchmarks;

/// <summary>What a log line costs: one that nobody wants, beside a plain test of a level, and one that is written.</summary>
[MemoryDiagnoser]
public class LogLines
{
    private int wanted = (int)LogLevel.Error;
    private int coins;

    [GlobalSetup]
    public void WriteErrorsToNobody()
    {
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Error, ".*", ["silent"], null)]);
        Config.RegisterAppender("silent", new SilentAppender());
    }

    [Benchmark(Baseline = true)]
    public void PlainTest()
    {
        if (Volatile.Read(ref wanted) <= (int)LogLevel.Debug)
        {
            throw new InvalidOperationException();
        }
    }

    [Benchmark]
    public void BelowItsLevel() => Log<LogLines>.Debug("Collected {0} coins from {1}", coins, "bank");

    [Benchmark]
    public void Written() => Log<LogLines>.Error("Collected {0} coins from {1}", coins, "bank");

    private sealed class SilentAppender : AppenderBase
    {
        public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred) { }
    }
}
