using System.Globalization;
using System.Text;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Writes log lines to a file, each entry whole, whichever thread it comes from.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class FileAppender : AppenderBase
{
    private readonly Lock gate = new();
    private readonly string fileName;
    private readonly LogLevel? stacktraceLevel;

    /// <param name="fileName">Where to write.</param>
    /// <param name="stacktraceLevel">From this level on, entries say where they come from.</param>
    /// <param name="clear">Begins with an empty file.</param>
    public FileAppender(string fileName, LogLevel? stacktraceLevel, bool clear)
    {
        (this.fileName, this.stacktraceLevel) = (fileName, stacktraceLevel);
        if (clear)
        {
            File.Delete(fileName);
        }
    }

    public override bool UsesStackTrace => stacktraceLevel is not null;

    public override bool UsesStackTraceForLevel(LogLevel logLevel) => logLevel >= stacktraceLevel;

    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        var entry = new StringBuilder()
            .Append(CultureInfo.InvariantCulture, $"{timeOccurred:yyyy-MM-dd HH:mm:sszzz} [{name}] {level}: {message.Trim()}").AppendLine();
        if (!string.IsNullOrEmpty(stackTrace))
        {
            entry.AppendLine(stackTrace);
        }

        if (e is not null)
        {
            entry.Append(Describe(e));
        }

        entry.Append('\n');
        lock (gate)
        {
            File.AppendAllText(fileName, entry.ToString());
        }
    }

    private static string Describe(Exception exception)
    {
        if (exception is AggregateException several)
        {
            return string.Concat(several.Flatten().InnerExceptions.Select(Describe));
        }

        var text = $"Exception: {exception.GetType().FullName}: {exception.Message}\n{exception.StackTrace}\n";
        return exception.InnerException is { } inner ? $"{text}--> Inner Exception\n{Describe(inner)}<--\n" : text;
    }
}
