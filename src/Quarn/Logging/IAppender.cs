namespace Quarn.Core.QLogger;

/// <summary>An output of log lines. Any thread may write.</summary>
public interface IAppender
{
    void WriteMessage(LogLevel level, string name, string message, Exception? e);
}
