/*
 * Turns each log line into text as it arrives and writes it to standard output, ignoring the stack
 * trace argument.
 */
using System.Globalization;

namespace Quarn.Core.QLogger;

/// <summary>Writes lines to standard output.</summary>
public class ConsoleAppender : AppenderBase
{
    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{timeOccurred:yyyy-MM-dd HH:mm:sszzz} [{name}] {level.Word()}: {message}");
        if (e is not null)
        {
            line += $"\n  Exception: {e.GetType().FullName}: {e.Message}\n{e.StackTrace}";
        }

        // Line and exception go out in one call, so other threads' lines cannot split them.
        Console.Out.WriteLine(line);
    }
}
