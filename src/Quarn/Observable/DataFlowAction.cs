namespace Spirefold;

/// <summary>Runs an action whenever a source changes.</summary>
public class DataFlowAction : DataFlowListenerBase
{
    private readonly Action action;

    public DataFlowAction(Action action, bool invokeNow, params INotifyOnChanged[] sources)
        : base(sources)
    {
        this.action = action;
        Start(invokeNow);
    }

    public DataFlowAction(Action action, bool invokeNow, params Func<INotifyOnChanged?>[] sourceFuncs)
        : base(sourceFuncs)
    {
        this.action = action;
        Start(invokeNow);
    }

    protected override void React() => action();

    private void Start(bool invokeNow)
    {
        if (invokeNow)
        {
            action();
        }
    }
}
