using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Feeds the engine's own console entries into a logger: subscribe <see cref="Handler"/> to <see cref="EngineConsole.Written"/>.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class LogCallbackForwarder(LoggerBase logger, bool preventRecursion) : DisposableBase
{
    private const string Format = "{0}\n{1}";

    private static readonly string[] OwnClasses = ["ConsoleAppender", "QLogger", "LogCallbackForwarder"];

    public LogCallbackForwarder(string logName, bool preventRecursion)
        : this(LoggerFactory.Instance.ForName(logName), preventRecursion)
    {
    }

    public LogCallbackForwarder()
        : this(LoggerFactory.Instance.ForType<LogCallbackForwarder>(), true)
    {
    }

    /// <summary>Whether the entry was written by the logging framework itself.</summary>
    public static bool ContainsRecursion(string stackTrace) => OwnClasses.Any(stackTrace.Contains);

    public void Handler(string condition, string stackTrace, ConsoleEntryKind type)
    {
        if (preventRecursion && ContainsRecursion(stackTrace))
        {
            return;
        }

        switch (type)
        {
            case ConsoleEntryKind.Warning:
                logger.Warn(Format, condition, stackTrace);
                break;
            case ConsoleEntryKind.Plain:
                logger.Info(Format, condition, stackTrace);
                break;
            case ConsoleEntryKind.Error or ConsoleEntryKind.Assertion or ConsoleEntryKind.Exception:
                logger.Error(Format, condition, stackTrace);
                break;
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            logger.Dispose();
        }
    }
}
