using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until something is done, or for so long, and then tells once which it was.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class KvCompletionTimeout : Component
{
    private double? timeoutAt;
    private Func<bool> isDonePredicate = null!;
    private Action<bool> finishedPredicate = null!;

    /// <param name="timeoutInSeconds">Real time; 0 or less waits without a limit.</param>
    public static void Wrap(float timeoutInSeconds, Func<bool>? isDonePredicate, Action<bool>? callback)
    {
        if (isDonePredicate is null)
        {
            throw new ArgumentException("isDonePredicate must not be null.");
        }

        if (callback is null)
        {
            throw new ArgumentException("callback must not be null.");
        }

        var wait = new SceneObject("KvCPSTimeout").Add<KvCompletionTimeout>();
        wait.timeoutAt = timeoutInSeconds > 0 ? Clock.Real + timeoutInSeconds : null;
        (wait.isDonePredicate, wait.finishedPredicate) = (isDonePredicate, callback);
    }

    /// <param name="state">Handed back with the answer.</param>
    public static void Wrap<T>(float timeoutInSeconds, T state, Func<bool>? isDonePredicate, Action<bool, T>? callback) =>
        Wrap(timeoutInSeconds, isDonePredicate, callback is null ? null : completed => callback(completed, state));

    protected override void OnStart() => StartRoutine(WaitForEnd());

    private IEnumerator WaitForEnd()
    {
        while (!(Clock.Real >= timeoutAt) && !isDonePredicate())
        {
            yield return null;
        }

        finishedPredicate(isDonePredicate());
        SceneObject.Destroy();
    }
}
