using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Quarn.Core.QLogger;

/// <summary>Writes lines to the engine's console, from the main thread: that of its constructor. Lines of other threads wait for the next frame.</summary>
public class EngineConsoleAppender : AppenderBase
{
    private readonly QLoggerDispatcherScript script;

    public EngineConsoleAppender()
    {
        script = HiddenObject.Make<QLoggerDispatcherScript>("Engine QLogger Dispatcher");
        script.IsEngineThread = true;
    }

    /// <summary>After the end of its scene object lines are dropped.</summary>
    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        if (script.IsAlive())
        {
            script.AddLogMessage(level, name, message, e, stackTrace, timeOccurred);
        }
    }

    public override void ProcessLoggedMessages()
    {
        if (script.IsAlive())
        {
            script.ProcessLoggedMessages();
        }
    }
}
