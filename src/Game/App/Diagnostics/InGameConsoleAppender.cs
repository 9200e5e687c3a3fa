using System.Globalization;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps log lines for a console within the game. A log rule that names it turns it on.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class InGameConsoleAppender : AppenderBase
{
    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        var line = string.Create(
            CultureInfo.InvariantCulture,
            $"{timeOccurred.ToLocalTime():yyyy-MM-dd HH:mm:ss.fffffffzzz} [{name}] {level.ToString().ToUpperInvariant()}: {message}{(e is null ? "" : " - with exception:")}");
        InGameConsoleDebugLog.Add(level, line);
    }
}

/// <summary>What the console within the game would show.</summary>
public static class InGameConsoleDebugLog
{
    private static readonly PerHost<List<(LogLevel Level, string Line)>> Lines = new(static () => []);

    public static IEnumerable<string> Logs => Lines.Value.Select(static l => l.Line);

    public static IEnumerable<string> ErrorLogs => Of(static level => level == LogLevel.Error);

    public static IEnumerable<string> WarningLogs => Of(static level => level == LogLevel.Warn);

    public static IEnumerable<string> DebugLogs => Of(static level => level < LogLevel.Warn);

    public static void Add(LogLevel level, string line) => Lines.Value.Add((level, line));

    public static void Clear() => Lines.Value.Clear();

    private static IEnumerable<string> Of(Predicate<LogLevel> wanted) => Lines.Value.Where(l => wanted(l.Level)).Select(static l => l.Line);
}
