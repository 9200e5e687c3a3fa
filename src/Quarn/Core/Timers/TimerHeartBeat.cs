namespace Quarn.Core.Util;

/// <summary>Beats at once and then at a fixed interval, through a dispatcher.</summary>
public class TimerHeartBeat : IHeartBeat, IDisposable
{
    private readonly Timer timer;

    public TimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay)
    {
        Action beat = () => HeartBeat?.Invoke();

        // This constructor makes the timer hold itself: it also beats when nobody keeps it.
        timer = new Timer(_ => threadDispatcher.Invoke(beat));
        timer.Change(TimeSpan.Zero, delay);
    }

    public event Action? HeartBeat;

    public void Dispose()
    {
        timer.Dispose();
        GC.SuppressFinalize(this);
    }
}
