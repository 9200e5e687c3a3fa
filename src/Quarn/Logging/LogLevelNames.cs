namespace Quarn.Core.QLogger;

internal static class LogLevelNames
{
    private static readonly string[] Names = ["TRACE", "DEBUG", "INFO", "WARN", "ERROR"];

    /// <summary>The word that stands for the level in a written line.</summary>
    public static string Word(this LogLevel level) => Names[(int)level];
}
