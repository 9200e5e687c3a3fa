using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Routines whose end, good or bad, somebody hears of.</summary>
public static class CoroutineExtension
{
    /// <param name="callback">Told whether all steps ran, or what failed.</param>
    public static Routine StartCoroutine(Component host, IEnumerator routine, Action<bool, Exception?> callback) =>
        host.StartRoutine(RunCoroutine(routine, callback));

    /// <summary>Runs nested routines within the frame; only other waits take frames. After a failure all of them are disposed.</summary>
    public static IEnumerator RunCoroutine(IEnumerator routine, Action<bool, Exception?> callback)
    {
        var stack = new Stack<IEnumerator>([routine]);
        while (stack.TryPeek(out var top))
        {
            object? value = null;
            try
            {
                if (!top.MoveNext())
                {
                    stack.Pop();
                    continue;
                }

                value = top.Current;
            }
            catch (Exception exception)
            {
                foreach (var open in stack)
                {
                    (open as IDisposable)?.Dispose();
                }

                callback(false, exception);
                yield break;
            }

            if (value is IEnumerator nested)
            {
                stack.Push(nested);
            }
            else
            {
                yield return value;
            }
        }

        callback(true, null);
    }
}
