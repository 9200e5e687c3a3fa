using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>A dispatcher whose timers and heartbeats are the system's own.</summary>
public abstract class PortableThreadDispatcher(ITimerFactory? timerFactory, IHeartBeatFactory? heartBeatFactory) : ThreadDispatcherBase
{
    private static readonly TimeSpan beatInterval = TimeSpan.FromSeconds(0.1);

    private readonly IHeartBeatFactory heartBeatFactory = heartBeatFactory ?? new TimerHeartBeatFactory();

    protected ITimerFactory TimerFactory { get; } = timerFactory ?? new ThreadedTimerFactory();

    public override ITimer? StartTimer(TimeSpan delay, Action action) =>
        Preconditions.False(IsDisposed, "disposed") ? TimerFactory.CreateTimerBase(delay, () => Invoke(action)) : null;

    /// <summary>A new one on every call, ten beats a second.</summary>
    public override IHeartBeat? GenerateHeartBeat() =>
        Preconditions.False(IsDisposed, "disposed") ? heartBeatFactory.CreateTimerHeartBeat(this, beatInterval) : null;

    protected override void Dispose(bool disposing) => IsDisposed = true;
}
