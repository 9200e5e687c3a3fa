using System.Collections;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Core.CustomCoroutines;

/// <summary>The hidden object on which the engine waits on behalf of routines.</summary>
public class YieldRunner : Component
{
    public static IEnumerator RunYieldInstruction(object? yieldInstruction, Action callback)
    {
        Log<YieldInstructionWrapper>.Trace("Waiting for Engine instruction: {0}", yieldInstruction);
        yield return yieldInstruction;
        callback();
    }

    /// <summary>Destroys the object in a later frame.</summary>
    public void Kill() => After(0, SceneObject.Destroy);
}
