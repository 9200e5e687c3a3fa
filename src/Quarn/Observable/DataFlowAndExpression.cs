namespace Spirefold;

/// <summary>True while every source is; a missing source is false, one that is no bool does not count.</summary>
public class DataFlowAndExpression : DataFlowFunc<bool>
{
    public DataFlowAndExpression(params IObservable<bool>[] sources)
        : base(() => Array.TrueForAll(sources, static source => source.Value), sources)
    {
    }

    public DataFlowAndExpression(params Func<INotifyOnChanged?>[] sourceFuncs)
        : base(() => Array.TrueForAll(sourceFuncs, static source => IsTrue(source())), EqualityComparer<bool>.Default, sourceFuncs, needsSource: false)
    {
    }

    private static bool IsTrue(INotifyOnChanged? source) => source is not null and not IObservable<bool> { Value: false };
}
