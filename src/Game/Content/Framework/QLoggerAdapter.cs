using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Hands the content framework's lines to a logger of the game.</summary>
public sealed class QLoggerAdapter(LoggerBase logger) : ILogger
{
    public void Log(string text) => Log(LogLevel.Trace, text);

    public void Log(LogLevel level, string message) => logger.Log(level, null, message, []);

    public void Log(LogLevel level, string format, params object?[] args) => logger.Log(level, null, format, args);
}
