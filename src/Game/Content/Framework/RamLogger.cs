/*
 * Collects log lines in a list that several threads may write to, as each access locks it.
 * Formatted calls become plain text first and then take the same path as messages.
 */
using System.Diagnostics;
using System.Globalization;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Keeps lines for tools and tests, with the time in front when it has a clock.</summary>
public sealed class RamLogger(Stopwatch? sw = null) : ILogger
{
    private readonly List<string> lines = [];

    public void Log(LogLevel level, string message)
    {
        // Built outside the lock to hold it briefly, so lines of two threads can stand slightly
        // out of time order.
        var line = sw is null ? message : string.Create(CultureInfo.InvariantCulture, $"{sw.Elapsed}: {message}");
        lock (lines)
        {
            lines.Add(line);
        }
    }

    /// <summary>
    /// Formats once; the result goes to the message overload, where braces in it do no harm.
    /// </summary>
    public void Log(LogLevel level, string format, params object?[] args) => Log(level, string.Format(CultureInfo.InvariantCulture, format, args));

    public string GetAllLinesAsOneString()
    {
        lock (lines)
        {
            return string.Join('\n', lines);
        }
    }

    public void Clear()
    {
        lock (lines)
        {
            lines.Clear();
        }
    }
}
