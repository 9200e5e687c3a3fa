/*
 * Lets a test read what was logged. The constructor registers the object as an appender and adds a
 * rule that sends matching lines to it, and Dispose undoes both. Lines arrive through WriteMessage
 * and are read through Lines or Texts, with one lock guarding the list.
 */
using Quarn.Core.QLogger;

namespace Quarn.Tests.Logging;

/// <summary>Collects the log lines that are written while it lives, on any thread.</summary>
public sealed class LogCapture : AppenderBase, IDisposable
{
    /// <summary>
    /// A unique name lets several captures exist at once without replacing each other.
    /// </summary>
    private readonly string key = $"capture {Guid.NewGuid()}";
    /// <summary>
    /// Held so that the rule is removed from the configuration it was added to, even if
    /// Config.Current has been replaced since.
    /// </summary>
    private readonly Config config = Config.Current;
    private readonly Config.LogConfig rule;
    private readonly List<LogMessage> lines = [];

    public LogCapture(LogLevel level = LogLevel.Trace, string pattern = ".*")
    {
        rule = new Config.LogConfig(true, level, pattern, [key], null);
        Config.RegisterAppender(key, this);
        config.AddLogConfig(rule);
    }

    public IReadOnlyList<LogMessage> Lines
    {
        get
        {
            lock (lines)
            {
                // Returns a copy, so a caller can go through it while other threads keep logging.
                return [.. lines];
            }
        }
    }

    public IEnumerable<string> Texts => Lines.Select(line => line.Message);

    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        lock (lines)
        {
            lines.Add(new LogMessage(level, name, message, e, stackTrace, timeOccurred));
        }
    }

    public void Dispose()
    {
        // The rule goes first, so it does not outlive the appender it names.
        config.RemoveLogConfig(rule);
        Config.UnRegisterAppender(key);
    }
}
