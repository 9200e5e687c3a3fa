namespace Spirefold;

/// <summary>
/// Reacts whenever one of its sources changes. Sources given as functions may be exchanged:
/// the functions are asked again after every change, and the listener moves to what they yield.
/// </summary>
public abstract class DataFlowListenerBase : IDisposable
{
    private readonly INotifyOnChanged?[] sources;
    private readonly Func<INotifyOnChanged?>[]? sourceFuncs;
    private bool isDisposed;

    protected DataFlowListenerBase(INotifyOnChanged[] sources)
    {
        if (Array.IndexOf(sources, null) >= 0)
        {
            throw new ArgumentNullException(
                null, "One or more of the data sources is null.  You may need to use the constructor that uses Func<INotifyChanged> instead.");
        }

        this.sources = sources;
        foreach (var source in sources)
        {
            source.Changed += OnSourceChanged;
        }
    }

    protected DataFlowListenerBase(Func<INotifyOnChanged?>[] sourceFuncs)
    {
        this.sourceFuncs = sourceFuncs;
        sources = new INotifyOnChanged?[sourceFuncs.Length];
        Rebind();
    }

    protected bool HasSource => Array.Exists(sources, static source => source is not null);

    public void Dispose()
    {
        isDisposed = true;
        foreach (var source in sources)
        {
            if (source is not null)
            {
                source.Changed -= OnSourceChanged;
            }
        }
    }

    protected abstract void React();

    // A change that began before the disposal still arrives.
    private void OnSourceChanged(object? sender, EventArgs? e)
    {
        if (!isDisposed)
        {
            Rebind();
            React();
        }
    }

    private void Rebind()
    {
        for (var i = 0; i < sourceFuncs?.Length; i++)
        {
            var (old, current) = (sources[i], sourceFuncs[i]());
            if (ReferenceEquals(old, current))
            {
                continue;
            }

            if (old is not null)
            {
                old.Changed -= OnSourceChanged;
            }

            sources[i] = current;
            if (current is not null)
            {
                current.Changed += OnSourceChanged;
            }
        }
    }
}
