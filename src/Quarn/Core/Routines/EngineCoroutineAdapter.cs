using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Lets routines wait for what the engine's own routines wait for; null is the next frame.</summary>
public class EngineCoroutineAdapter : DisposableBase, ICoroutineAdapter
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

    protected override void Dispose(bool disposing)
    {
        if (disposing && runner.IsAlive())
        {
            runner.Kill();
        }
    }
}
