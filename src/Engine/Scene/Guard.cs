namespace Spirefold.Engine;

/// <summary>Calls into game code: what it throws is logged with its owner and ends that one call, never the frame.</summary>
internal static class Guard
{
    public static void Run<T>(T owner, Action<T> call)
        where T : EngineObject
    {
        try
        {
            call(owner);
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, owner);
        }
    }

    /// <summary>Calls every handler of an event, also those behind one that fails.</summary>
    public static void Raise(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, handler.Target);
            }
        }
    }

    public static void Raise<T>(Action<T>? handlers, T value)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(value);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, handler.Target);
            }
        }
    }
}
