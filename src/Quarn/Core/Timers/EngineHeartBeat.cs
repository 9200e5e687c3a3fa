using System.Collections;
using Quarn.Core.Util;

namespace Quarn.Core.EngineUtil;

/// <summary>Beats once a frame on the main thread, first as soon as it gets there.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class EngineHeartBeat : IHeartBeat, IDisposable
{
    private readonly EngineThreadDispatcherScript script;
    private readonly IEnumerator routine;
    private bool disposed;

    public EngineHeartBeat(EngineThreadDispatcherScript script)
    {
        this.script = script;
        routine = Beat();
        script.Invoke(() => script.StartRoutine(routine));
    }

    public event Action? HeartBeat;

    public void Dispose()
    {
        if (!disposed && !script.IsDestroyed)
        {
            script.Invoke(() => script.StopRoutine(routine));
        }

        disposed = true;
        GC.SuppressFinalize(this);
    }

    private IEnumerator Beat()
    {
        while (true)
        {
            HeartBeat?.Invoke();
            yield return null;
        }
    }
}
