namespace Quarn.Core.Net;

/// <summary>Whether the device is online, as far as anybody can tell. Its events are raised on the main thread.</summary>
public abstract class NetStatusBase : DisposableBase
{
    public abstract event Action? WentOnline;

    public abstract event Action? WentOffline;

    /// <summary>Follows <see cref="WentOnline"/> and <see cref="WentOffline"/>.</summary>
    public abstract event Action? StatusChanged;

    /// <summary>Raised each time the status is set, changed or not.</summary>
    public abstract event Action? ConnectionUpdated;

    /// <summary>The status has become known.</summary>
    public abstract event Action? FirstCheckPerformed;

    /// <summary>False until something sets it.</summary>
    public abstract bool IsOnline { get; set; }

    /// <summary>A request takes, or the last one took, a good part of its timeout.</summary>
    public abstract bool IsLagging { get; }

    /// <summary>Ends with true once online; with false at once when this is disposed.</summary>
    public abstract Task<bool> WaitUntilOnline();

    /// <summary>Calls the action with true once online, or with false when the timeout comes first; zero waits without limit.</summary>
    public abstract Task RunWhenOnline(Action<bool> action, TimeSpan timeout);

    public abstract Task<bool> WaitForFirstCheck();

    /// <summary>Calls the action with the status, as soon as that is known.</summary>
    public abstract void AfterFirstCheckPerformed(Action<bool> action);

    public abstract void StartPeriodicCheck();

    public abstract void StopPeriodicCheck();

    public abstract void NotifyRequestStarted(TimeSpan timeout);

    public abstract void NotifyRequestSuccess();

    public abstract void NotifyRequestSuccess(WebRequestEventArgs args);

    public abstract void NotifyRequestError();
}
