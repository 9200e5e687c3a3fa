namespace Quarn.Core.QLogger.Extensions;

public static class LogConfigExtensions
{
    /// <summary>Whether the rule switches this line on. No name or appender means any; the player plays no part.</summary>
    public static bool ShouldLog(this Config.LogConfig logConfig, LogLevel logLevel, string? name = null, string? desiredAppender = null) =>
        logConfig.Enable
        && logLevel >= logConfig.Level
        && (desiredAppender is null || logConfig.Appenders.Contains(desiredAppender))
        && (name is null || logConfig.Pattern.IsMatch(name));

    public static bool ShouldLog(
        this IEnumerable<Config.LogConfig> logConfigs,
        LogLevel logLevel,
        string? name = null,
        string? desiredAppender = null) =>
        logConfigs.Any(logConfig => logConfig.ShouldLog(logLevel, name, desiredAppender));
}
