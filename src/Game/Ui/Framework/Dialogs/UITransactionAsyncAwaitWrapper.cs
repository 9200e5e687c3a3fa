using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>For a button that has to wait. The sign of work comes only when the answer takes long: otherwise it would flash.</summary>
public static class UITransactionAsyncAwaitWrapper
{
    private const int ACTIVE_DELAY = 500;

    /// <summary>Ends with the task, and never before the delay has passed.</summary>
    /// <param name="task">What the button has begun.</param>
    /// <param name="go">Shown while the player waits. After a failure it stays, until the caller says what comes next.</param>
    /// <param name="property">Told the same.</param>
    /// <param name="delay">Half a second when there is none.</param>
    public static async Task<T> PerformAsyncWait<T>(Task<T> task, SceneObject? go = null, Action<bool>? property = null, TimeSpan? delay = null)
    {
        await TaskUtil.Delay(delay ?? TimeSpan.FromMilliseconds(ACTIVE_DELAY));
        if (!task.IsCompleted)
        {
            SetActive(true);
            await task;
            SetActive(false);
        }

        return await task;

        void SetActive(bool active)
        {
            if (go != null && go.ActiveInHierarchy != active)
            {
                go.Active = active;
            }

            property?.Invoke(active);
        }
    }
}
