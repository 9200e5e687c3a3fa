using System.Collections;
using Quarn.Core.Tasks;

namespace Quarn.Core.CustomCoroutines;

/// <summary>What <see cref="CustomCoroutine"/> offers, on the bare routine.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class CoroutineExtensions
{
    public static CustomCoroutine SetTimeout(this IEnumerator coroutine, float time)
    {
        var wrapper = CustomCoroutine.Wrap(coroutine);
        wrapper.Timeout = time;
        return wrapper;
    }

    /// <summary>The parent goes on after the timeout.</summary>
    public static CustomCoroutine OnTimeout(this IEnumerator coroutine, float time, Action<CoroutineTimeoutException> callback) =>
        coroutine.SetTimeout(time).TryCatch(callback);

    public static CustomCoroutine Finally(this IEnumerator coroutine, Action callback) => CustomCoroutine.Wrap(coroutine).Finally(callback);

    public static CustomCoroutine OnFinished(this IEnumerator coroutine, Action<Exception?> callback) =>
        CustomCoroutine.Wrap(coroutine).OnFinished(callback);

    public static CustomCoroutine TryCatch<T>(this IEnumerator coroutine, Action<T> catchCallback)
        where T : Exception => CustomCoroutine.Wrap(coroutine).TryCatch(catchCallback);

    public static CustomCoroutine TryCatch<T>(this IEnumerator coroutine, Action<T, CoroutineStack> catchCallback)
        where T : Exception => CustomCoroutine.Wrap(coroutine).TryCatch(catchCallback);

    /// <summary>For a routine that waits for the task's end, however it ends.</summary>
    public static Task IgnoreExceptions(this Task task) => task.Callback(static _ => { });
}
