namespace Quarn.Core.Tasks;

/// <summary>Runs tasks one after the other, in the order in which they were requested. Nobody is blocked.</summary>
public class TaskLock
{
    private Task last = Task.CompletedTask;

    /// <summary>Ends as the created task ends. A free lock calls the creator before this returns.</summary>
    public Task<T> Lock<T>(Func<Task<T>> taskCreator)
    {
        var result = new TaskCompletionSource<T>();
        var turn = new TaskCompletionSource<bool>();
        Interlocked.Exchange(ref last, turn.Task)
            .Callback(_ => taskCreator())
            .Callback(ended =>
            {
                result.MarshalResults(ended);
                turn.SetResult(true);
            });
        return result.Task;
    }

    /// <inheritdoc cref="Lock{T}"/>
    public Task Lock(Func<Task> taskCreator) => Lock<bool>(() => taskCreator().CallbackOrForwardErrors(static _ => true));
}
