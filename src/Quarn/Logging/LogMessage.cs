/*
 * Holds the values of one log line so that it can outlast the logging call, as in
 * EngineConsoleAppender's queue. The constructors chain down to the shortest one, which sets the
 * common values; the longer ones add a stack trace, as an object or as text, and the logger.
 */
using System.Diagnostics;

namespace Quarn.Core.QLogger;

/// <summary>One log line, kept to be written later.</summary>
public class LogMessage
{
    private readonly string? logStackTraceString;

    public LogMessage(LogLevel level, string name, string message, Exception? exception, DateTime timeOccurred)
    {
        (Level, Name, Message, Exception, TimeOccurred) = (level, name, message, exception, timeOccurred);
    }

    public LogMessage(LogLevel level, string name, string message, Exception? exception, StackTrace? logStackTrace, DateTime timeOccurred)
        : this(level, name, message, exception, timeOccurred)
    {
        LogStackTrace = logStackTrace;
    }

    /// <summary>
    /// A bare null for the trace would be ambiguous with the StackTrace overload; the argument's
    /// static type decides.
    /// </summary>
    public LogMessage(LogLevel level, string name, string message, Exception? exception, string? logStackTraceAsString, DateTime timeOccurred)
        : this(level, name, message, exception, timeOccurred)
    {
        logStackTraceString = logStackTraceAsString;
    }

    public LogMessage(
        LoggerBase? logger,
        LogLevel level,
        string name,
        string message,
        Exception? exception,
        string? logStackTraceAsString,
        DateTime timeOccurred)
        : this(level, name, message, exception, logStackTraceAsString, timeOccurred)
    {
        Logger = logger;
    }

    public LoggerBase? Logger { get; }

    public LogLevel Level { get; }

    public string Name { get; }

    public string Message { get; }

    public Exception? Exception { get; }

    public StackTrace? LogStackTrace { get; set; }

    public DateTime TimeOccurred { get; }

    /// <summary>
    /// Text given at construction wins; otherwise LogStackTrace is rendered on each read, and the
    /// result is null when that is null too.
    /// </summary>
    public string? LogStackTraceAsString => logStackTraceString ?? LogStackTrace?.ToString();
}
