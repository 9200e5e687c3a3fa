using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Core.Util;

/// <summary>Raises events so that every handler is called: what one throws is logged.</summary>
public static class EventsUtil
{
    public static void SafeInvoke<TEventArgs>(this EventHandler<TEventArgs>? handler, LoggerBase log, object? sender, TEventArgs eventArgs) =>
        InvokeEach(handler, log, (sender, eventArgs), static (single, x) => single(x.sender, x.eventArgs));

    public static void SafeInvoke(this EventHandler? handler, LoggerBase log, object? sender, EventArgs eventArgs) =>
        InvokeEach(handler, log, (sender, eventArgs), static (single, x) => single(x.sender, x.eventArgs));

    public static void SafeInvoke(this Action? action, LoggerBase log) =>
        InvokeEach(action, log, 0, static (single, _) => single());

    public static void SafeInvoke<T>(this Action<T>? action, LoggerBase log, T arg) =>
        InvokeEach(action, log, arg, static (single, x) => single(x));

    private static void InvokeEach<THandler, TState>(THandler? handlers, LoggerBase log, TState state, Action<THandler, TState> invoke)
        where THandler : Delegate
    {
        if (!Preconditions.NotNull(log, "log"))
        {
            return;
        }

        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                invoke(handler, state);
            }
            catch (Exception e)
            {
                log.Error(e, "Encountered exception in event handler: {0}.", handler.Method);
            }
        }
    }
}
