using System.Collections;
using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Quarn.Core.Tasks;

/// <summary>The hidden object on which routines run that a task waits for.</summary>
public class EngineTaskRunnerComponent : Component, IEngineTaskRunner
{
    private static EngineTaskRunnerComponent? instance;

    /// <summary>On the main thread only.</summary>
    public static EngineTaskRunnerComponent GetOrCreateInstance() =>
        instance.IsAlive() ? instance : instance = HiddenObject.Make<EngineTaskRunnerComponent>("Engine Task Runner");

    public static void Cleanup()
    {
        if (instance.IsAlive())
        {
            instance.SceneObject.DestroyNow();
        }
    }

    public virtual Routine RunCoroutine(IEnumerator coroutine) => StartRoutine(coroutine);

    // Its routines end here, and nobody else would tell those who wait for them.
    protected override void OnDestroy() => EngineTaskUtil.CancelAll();
}
