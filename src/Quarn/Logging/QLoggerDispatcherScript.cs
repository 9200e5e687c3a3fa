/*
 * Writes log lines to the engine's console, at once if the engine thread logs them and through a
 * queue if another thread does. AddLogMessage makes that choice; OnUpdate, OnDestroy and
 * ProcessLoggedMessages empty the queue through WriteAllMessages. IsEngineThread has to be set on
 * the main thread first, for until then EngineThread is null and matches no thread.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Quarn.Core.QLogger;

/// <summary>Brings lines that other threads have logged to the engine's console, once a frame.</summary>
public class QLoggerDispatcherScript : Component
{
    /// <summary>
    /// Guards writeQueue and the swap of the two fields. readQueue is drained outside it, so one
    /// thread at a time may drain.
    /// </summary>
    private readonly Lock lockObj = new();
    private Queue<LogMessage> writeQueue = new();
    private Queue<LogMessage> readQueue = new();

    public Thread? EngineThread { get; private set; }

    /// <summary>Set to true, it makes the calling thread the main one; set to false, every line is queued.</summary>
    public bool IsEngineThread
    {
        get => Thread.CurrentThread == EngineThread;
        set => EngineThread = value ? Thread.CurrentThread : null;
    }

    public void AddLogMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        // Such a line overtakes those still queued, so the console may be out of order; the time
        // in each line tells when it was logged.
        if (IsEngineThread)
        {
            WriteMessage(level, name, message, e, stackTrace, timeOccurred);
            return;
        }

        lock (lockObj)
        {
            writeQueue.Enqueue(new LogMessage(level, name, message, e, stackTrace, timeOccurred));
        }
    }

    public void ProcessLoggedMessages()
    {
        if (IsEngineThread)
        {
            WriteAllMessages();
        }
    }

    public static void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        // The invariant culture keeps the date's digits and separators the same under every
        // regional setting.
        var line = string.Create(
            CultureInfo.InvariantCulture,
            $"{timeOccurred.ToLocalTime():yyyy-MM-dd HH:mm:ss.fffffffzzz} [{name}] {level.Word()}: {message}{(e is null ? "" : " - with exception:")}");
        switch (level)
        {
            case LogLevel.Warn:
                EngineConsole.Warning(line);
                break;
            case LogLevel.Error:
                EngineConsole.Error(line);
                break;
            default:
                EngineConsole.Log(line);
                break;
        }

        if (e is not null)
        {
            EngineConsole.Exception(e);
        }
    }

    protected override void OnUpdate() => WriteAllMessages();

    // No frame will come for what still waits.
    protected override void OnDestroy() => WriteAllMessages();

    private void WriteAllMessages()
    {
        // Held for the swap alone, so that threads that log needn't wait for the console. The loop
        // below empties readQueue, which then serves as the next writeQueue.
        lock (lockObj)
        {
            if (writeQueue.Count == 0)
            {
                return;
            }

            (writeQueue, readQueue) = (readQueue, writeQueue);
        }

        while (readQueue.TryDequeue(out var line))
        {
            WriteMessage(line.Level, line.Name, line.Message, line.Exception, line.LogStackTraceAsString, line.TimeOccurred);
        }
    }
}
