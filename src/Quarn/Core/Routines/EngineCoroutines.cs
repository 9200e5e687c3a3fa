using System.Collections;

namespace Quarn.Core.CustomCoroutines;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class EngineCoroutines
{
    public static ICoroutineAdapter CreateAdapter() => new EngineCoroutineAdapter();

    /// <summary>A routine for the engine that begins the other one and ends with it.</summary>
    public static IEnumerator ToEngine(Coroutines coroutines, IEnumerator rawCoroutine)
    {
        var wrapper = CustomCoroutine.Wrap(rawCoroutine);
        coroutines.Begin(wrapper);
        while (!wrapper.Executed)
        {
            yield return null;
        }
    }
}
