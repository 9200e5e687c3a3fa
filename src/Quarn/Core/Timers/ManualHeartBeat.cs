using Quarn.Core.QLogger;

namespace Quarn.Core.Util;

/// <summary>Beats when its owner pumps it.</summary>
public class ManualHeartBeat : IHeartBeat, IDisposable
{
    public event Action? HeartBeat;

    /// <summary>A handler that throws ends this beat, with a log line.</summary>
    public void Pump()
    {
        try
        {
            HeartBeat?.Invoke();
        }
        catch (Exception e)
        {
            Log<ManualHeartBeat>.Error(e, "Encountered exception in event handler: {0}.", e);
        }
    }

    /// <summary>There is nothing to release.</summary>
    public void Dispose() => GC.SuppressFinalize(this);
}
