/*
 * Formats log lines and passes them to the engine's console, with the level choosing the call.
 * WriteMessage writes at once when no game is playing or the caller is on the main thread;
 * otherwise it queues the line and posts WriteWaiting, which drains the queue.
 * ProcessLoggedMessages drains that same queue on demand.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Spirefold.Engine;

namespace Quarn.Core.QLogger;

/// <summary>Writes lines to the engine's console. While a game runs, those of other threads wait for its next frame.</summary>
public class EngineConsoleAppender : AppenderBase
{
    private readonly ConcurrentQueue<LogMessage> waiting = new();

    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        var line = new LogMessage(level, name, message, e, stackTrace, timeOccurred);
        if (!Host.IsPlaying || MainThread.IsCurrent)
        {
            Write(line);
            return;
        }

        // Enqueue before posting, so that the posted run finds this line unless an earlier drain
        // already took it.
        waiting.Enqueue(line);
        MainThread.Post(WriteWaiting);
    }

    /// <summary>On another thread than the main one it does nothing.</summary>
    public override void ProcessLoggedMessages()
    {
        if (MainThread.IsCurrent)
        {
            WriteWaiting();
        }
    }

    private static void Write(LogMessage line)
    {
        var text = string.Create(
            CultureInfo.InvariantCulture,
            $"{line.TimeOccurred.ToLocalTime():yyyy-MM-dd HH:mm:ss.fffffffzzz} [{line.Name}] {line.Level.Word()}: {line.Message}{(line.Exception is null ? "" : " - with exception:")}");
        switch (line.Level)
        {
            case LogLevel.Warn:
                EngineConsole.Warning(text);
                break;
            case LogLevel.Error:
                EngineConsole.Error(text);
                break;
            default:
                EngineConsole.Log(text);
                break;
        }

        if (line.Exception is not null)
        {
            EngineConsole.Exception(line.Exception);
        }
    }

    private void WriteWaiting()
    {
        // Empties the whole queue: if three lines were queued and posted, the first run can write
        // all three, and the other two runs find nothing.
        while (waiting.TryDequeue(out var line))
        {
            Write(line);
        }
    }
}
