/*
 * Runs tasks under the same id one at a time while different ids run side by side. Each host has
 * one dictionary that maps an id to a queue, which pairs a TaskLock for the order with a count of
 * pending operations. A request adds to the count, takes its turn and takes itself off again when
 * its task ends. The last one out removes the id.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.Tasks;

public static partial class TaskUtil
{
    private const int MaxExclusiveTasks = 256;

    // An id is here exactly while it has an operation that runs or waits.
    private static readonly PerHost<Dictionary<string, ExclusiveQueue>> exclusiveTasks = new(static () => []);

    /// <inheritdoc cref="RunExclusively{T}"/>
    public static Task RunExclusively(Func<Task> taskCreator, string? id = null) =>
        RunExclusively(() => taskCreator().CallbackOrForwardErrors(static _ => true), id ?? IdOf(taskCreator));

    /// <summary>Starts the task once all tasks requested earlier under the same id have ended. Without an id, the creator's own name is one.</summary>
    public static Task<T> RunExclusively<T>(Func<Task<T>> taskCreator, string? id = null)
    {
        id ??= IdOf(taskCreator);
        var tasks = exclusiveTasks.Value;
        ExclusiveQueue? queue;
        lock (tasks)
        {
            if (!tasks.TryGetValue(id, out queue))
            {
                var count = tasks.Count;
                // Only a new id can be refused. With 256 ids present, a 257th gets a failed task,
                // while requests for the 256 still queue.
                if (!Preconditions.False(count >= MaxExclusiveTasks, "Too many exclusive tasks are created {0}", count))
                {
                    return Task.FromException<T>(new InvalidOperationException($"Too many exclusive tasks are created {count}"));
                }

                tasks[id] = queue = new ExclusiveQueue();
            }

            // Counting inside the same lock as the lookup keeps an ending operation from removing
            // this queue before the request has joined it.
            queue.Pending++;
        }

        // This stays outside the dictionary lock because a free TaskLock calls the creator at
        // once, and that code may take long or request another exclusive task.
        var task = queue.Turns.Lock(taskCreator);
        task.Callback(_ => Leave(tasks, id, queue));
        return task;
    }

    private static void Leave(Dictionary<string, ExclusiveQueue> tasks, string id, ExclusiveQueue queue)
    {
        lock (tasks)
        {
            if (--queue.Pending == 0)
            {
                tasks.Remove(id);
            }
        }
    }

    /// <summary>
    /// Overloads of one name share an id, whatever their target or arguments. The untyped overload
    /// passes the caller's delegate here, since its own wrapper lambda would name every caller
    /// alike.
    /// </summary>
    private static string IdOf(Delegate taskCreator) => $"{taskCreator.Method.DeclaringType}.{taskCreator.Method.Name}";

    private sealed class ExclusiveQueue
    {
        public TaskLock Turns { get; } = new();

        public int Pending { get; set; }
    }
}
