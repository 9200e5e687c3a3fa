namespace Spirefold;

/// <summary>Steps that run one after the other. Each calls <see cref="Next"/> when it is done; the first call starts the chain.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class KvAsyncChain
{
    private readonly Queue<Action> actions = [];
    private Action<ProgressInfo>? percentCompleteCallback;

    public int Done { get; private set; }

    public int Total { get; private set; }

    public void Enqueue(Action action) => actions.Enqueue(action);

    /// <summary>Counts from here on; the steps that are queued now make up the whole.</summary>
    public void BeginProgressReporting(Action<ProgressInfo>? callback) => (percentCompleteCallback, Done, Total) = (callback, 0, actions.Count);

    public void Next()
    {
        Done++;
        percentCompleteCallback?.Invoke(new ProgressInfo(Done, Total, Total < 1 ? 100 : Done * 100 / Total));
        if (actions.TryDequeue(out var action))
        {
            action();
        }
    }

    /// <summary>The start counts as a step, so the last one ends above 100 percent.</summary>
    public readonly record struct ProgressInfo(int StepsComplete, int StepsTotal, int Percent);
}
