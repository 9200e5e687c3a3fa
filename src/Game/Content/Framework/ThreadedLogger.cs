using System.Diagnostics;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>A log for each worker, so that a tool can tell their lines apart.</summary>
/// <param name="defaultLoggingKey">For threads without a key.</param>
public abstract class ThreadedLogger(object defaultLoggingKey) : ILogger
{
    [ThreadStatic]
    private static object? currentLoggingKey;

    /// <summary>Each thread has its own. Those that fetch content set themselves.</summary>
    public static object? CurrentLoggingKey
    {
        get => currentLoggingKey;
        set => currentLoggingKey = value;
    }

    public void Log(LogLevel level, string message) => GetOrCreateLoggerForThread(CurrentLoggingKey ?? defaultLoggingKey).Log(level, message);

    public void Log(LogLevel level, string format, params object?[] args) =>
        GetOrCreateLoggerForThread(CurrentLoggingKey ?? defaultLoggingKey).Log(level, format, args);

    protected abstract ILogger GetOrCreateLoggerForThread(object loggingKey);
}

/// <summary>Keeps the lines of each worker in memory.</summary>
public sealed class ThreadedRamLogger(object defaultLoggingKey, bool useTimestamps) : ThreadedLogger(defaultLoggingKey)
{
    private readonly Stopwatch? sw = useTimestamps ? Stopwatch.StartNew() : null;

    /// <summary>Not to be read while workers write.</summary>
    public Dictionary<object, RamLogger> Loggers { get; } = [];

    protected override ILogger GetOrCreateLoggerForThread(object loggingKey)
    {
        lock (Loggers)
        {
            return Loggers.TryGetValue(loggingKey, out var logger) ? logger : Loggers[loggingKey] = new RamLogger(sw);
        }
    }
}
