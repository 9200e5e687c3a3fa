using Quarn.Core.QLogger;

namespace Quarn.Core.Util;

/// <summary>Runs actions on the thread that it stands for, from whichever thread they come. After disposal it refuses all.</summary>
public abstract class ThreadDispatcherBase : DisposableBase
{
    public bool IsDisposed { get; set; }

    public abstract void Invoke(Action action);

    /// <summary>A running one-shot timer whose action comes through this dispatcher; null after disposal.</summary>
    public abstract ITimer? StartTimer(TimeSpan delay, Action action);

    /// <summary>Null after disposal.</summary>
    public abstract IHeartBeat? GenerateHeartBeat();

    /// <summary>Runs an action so that its exception ends only the action, with a log line of the owner's.</summary>
    internal static void RunGuarded<TOwner>(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log<TOwner>.Error(e, "Exception thrown during execution");
        }
    }
}
