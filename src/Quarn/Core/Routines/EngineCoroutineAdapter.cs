using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Lets routines wait for what the engine's own routines wait for; null is the next frame.</summary>
public class EngineCoroutineAdapter : ICoroutineAdapter, IDisposable
{
    private YieldRunner? runner;

    public virtual ICoroutineWait? Convert(object? obj)
    {
        if (obj is not (null or Spirefold.Engine.Wait or Routine))
        {
            return null;
        }

        if (!runner.IsAlive())
        {
            runner = HiddenObject.Make<YieldRunner>("Engine Coroutine Runner");
        }

        return new YieldInstructionWrapper(obj, runner);
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing && runner.IsAlive())
        {
            runner.Kill();
        }
    }
}
