using System.Globalization;
using System.Text;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Collects the lines of one operation, which reach the logger as one block at its end.</summary>
public sealed class OperationLog
{
    /// <summary>Characters of one written part; a longer log is written in several.</summary>
    public const int kMaxLength = 8000;

    private readonly List<Entry> entries = [];

    public delegate bool ShouldLogPredicate(LogLevel level);

    /// <summary>The highest level appended so far.</summary>
    public LogLevel LogLevel { get; private set; } = LogLevel.Trace;

    public bool ReportedChecksumMismatch { get; set; }

    public LogLevel ChecksumMismatchLogLevel { get; set; } = LogLevel.Error;

    public ShouldLogPredicate? ShouldLogHandler { get; set; }

    /// <summary>Entries so far.</summary>
    public int Count => entries.Count;

    public void Append(LogLevel level, string text) => Add(level, text, null, newLine: false);

    public void AppendLine(LogLevel level, string text) => Add(level, text, null, newLine: true);

    public void AppendFormat(LogLevel level, string format, params object?[] args) => Add(level, format, args, newLine: false);

    public void AppendLineFormat(LogLevel level, string format, params object?[] args) => Add(level, format, args, newLine: true);

    /// <summary>What was appended since there were that many entries.</summary>
    public string GetText(int firstEntry)
    {
        var text = new StringBuilder();
        for (var i = firstEntry; i < entries.Count; i++)
        {
            entries[i].WriteTo(text);
        }

        return text.ToString();
    }

    /// <summary>Writes what was collected, in parts that name the same id when it is long.</summary>
    public void MakeLogCall(LoggerBase logger)
    {
        if (!logger.IsEnabled(LogLevel) || entries.Count == 0 || ShouldLogHandler?.Invoke(LogLevel) == false)
        {
            return;
        }

        var id = Guid.NewGuid();
        var text = new StringBuilder();
        var part = 1;
        foreach (var entry in entries)
        {
            var before = text.Length;
            entry.WriteTo(text);
            if (text.Length <= kMaxLength || before == 0)
            {
                continue;
            }

            text.Length = before;
            text.Append(part == 1 ? $"(continued...{id})\n" : "(continued...)\n");
            Send(logger, text);
            part++;
            text.Append(CultureInfo.InvariantCulture, $"Log {id}, Part {part}\n");
            entry.WriteTo(text);
        }

        if (text.Length > 0)
        {
            Send(logger, text);
        }
    }

    private void Send(LoggerBase logger, StringBuilder text)
    {
        logger.Log(LogLevel, "{0}", [text.ToString()]);
        text.Clear();
    }

    private void Add(LogLevel level, string format, object?[]? args, bool newLine)
    {
        LogLevel = level > LogLevel ? level : LogLevel;
        entries.Add(new Entry(level, format, args, newLine));
    }

    private readonly record struct Entry(LogLevel LogLevel, string FormatString, object?[]? FormatArgs, bool NewLine)
    {
        public void WriteTo(StringBuilder text)
        {
            if (text.Length == 0 || text[^1] == '\n')
            {
                text.Append(LogLevel is >= LogLevel.Trace and <= LogLevel.Error ? "TDIWE"[(int)LogLevel] : '?').Append(' ');
            }

            try
            {
                text.Append(FormatArgs is null ? FormatString : string.Format(CultureInfo.InvariantCulture, FormatString, FormatArgs));
            }
            catch (Exception exception)
            {
                text.Append("!! ").Append(FormatString).Append("\nE !! ").Append(exception.Message).Append('\n');
                return;
            }

            if (NewLine)
            {
                text.Append('\n');
            }
        }
    }
}
