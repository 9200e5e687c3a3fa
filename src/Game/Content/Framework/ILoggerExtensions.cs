/*
 * Gives each log level a short call that also works on a null logger, since an extension method
 * may be called on null and the ?. inside then skips the write. The level is only passed on;
 * whether a line is kept is up to the logger.
 */
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Without a logger nothing is written.</summary>
public static class ILoggerExtensions
{
    /// <summary>
    /// A call with text alone binds here and not to the params overload, so the text goes to the
    /// logger as a plain message, not as a format. The caller builds an interpolated text even when
    /// the logger is null.
    /// </summary>
    public static void Trace(this ILogger? logger, string text) => logger?.Log(LogLevel.Trace, text);

    public static void Trace(this ILogger? logger, string format, params object?[] args) => logger?.Log(LogLevel.Trace, format, args);

    public static void Debug(this ILogger? logger, string text) => logger?.Log(LogLevel.Debug, text);

    public static void Debug(this ILogger? logger, string format, params object?[] args) => logger?.Log(LogLevel.Debug, format, args);

    public static void Info(this ILogger? logger, string text) => logger?.Log(LogLevel.Info, text);

    public static void Info(this ILogger? logger, string format, params object?[] args) => logger?.Log(LogLevel.Info, format, args);

    public static void Warn(this ILogger? logger, string text) => logger?.Log(LogLevel.Warn, text);

    public static void Warn(this ILogger? logger, string format, params object?[] args) => logger?.Log(LogLevel.Warn, format, args);

    public static void Error(this ILogger? logger, string text) => logger?.Log(LogLevel.Error, text);

    public static void Error(this ILogger? logger, string format, params object?[] args) => logger?.Log(LogLevel.Error, format, args);
}
