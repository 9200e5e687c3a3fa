using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Where the content framework writes its lines, in the game or in a tool.</summary>
public interface ILogger
{
    void Log(LogLevel level, string message);

    void Log(LogLevel level, string format, params object?[] args);
}
