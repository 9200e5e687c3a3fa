namespace Quarn.Core.QLogger;

/// <summary>An appender that also learns the time of a line and, where it asks for it, the caller's stack trace.</summary>
public abstract class AppenderBase : IAppender
{
    public virtual bool UsesStackTrace => false;

    public virtual void WriteMessage(LogLevel level, string name, string message, Exception? e) =>
        WriteMessage(level, name, message, e, null, DateTime.UtcNow);

    /// <summary>Asked only of an appender that uses stack traces at all.</summary>
    public virtual bool UsesStackTraceForLevel(LogLevel logLevel) => false;

    /// <summary>Writes out what the appender has buffered.</summary>
    public virtual void ProcessLoggedMessages() { }

    public abstract void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred);
}
