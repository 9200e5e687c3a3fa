namespace Spirefold;

/// <summary>A value computed from other observables, which announces every new result.</summary>
public class DataFlowFunc<T> : DataFlowListenerBase, IObservable<T>
{
    private readonly Func<T> expression;
    private readonly IEqualityComparer<T> comparer;

    public DataFlowFunc(Func<T> expression, params INotifyOnChanged[] sources)
        : this(expression, EqualityComparer<T>.Default, sources)
    {
    }

    public DataFlowFunc(Func<T> expression, IEqualityComparer<T> comparer, params INotifyOnChanged[] sources)
        : base(sources)
    {
        (this.expression, this.comparer) = (expression, comparer);
        React();
    }

    public DataFlowFunc(Func<T> expression, params Func<INotifyOnChanged?>[] sourceFuncs)
        : this(expression, EqualityComparer<T>.Default, sourceFuncs)
    {
    }

    public DataFlowFunc(Func<T> expression, IEqualityComparer<T> comparer, params Func<INotifyOnChanged?>[] sourceFuncs)
        : this(expression, comparer, sourceFuncs, needsSource: true)
    {
    }

    private protected DataFlowFunc(Func<T> expression, IEqualityComparer<T> comparer, Func<INotifyOnChanged?>[] sourceFuncs, bool needsSource)
        : base(sourceFuncs)
    {
        if (needsSource && !HasSource)
        {
            throw new ArgumentException("At least one source function must evaluate to non-null.", nameof(sourceFuncs));
        }

        (this.expression, this.comparer) = (expression, comparer);
        React();
    }

    public event EventHandler<EventArgs?>? Changed;

    public T Value { get; private set; } = default!;

    protected sealed override void React()
    {
        var result = expression();
        if (!comparer.Equals(result, Value))
        {
            Value = result;
            Changed?.Raise(this, null);
        }
    }
}
