namespace Spirefold;

/// <summary>What a view listens to. It ends all together.</summary>
internal sealed class Subscriptions : IDisposable
{
    private readonly List<Action> ends = [];

    public void Add(Action begin, Action end)
    {
        begin();
        ends.Add(end);
    }

    public void Follow<T>(Observable<T> value, Action react)
    {
        EventHandler<EventArgs?> handler = (_, _) => react();
        Add(() => value.Changed += handler, () => value.Changed -= handler);
    }

    /// <summary>It may begin anew afterwards.</summary>
    public void Dispose()
    {
        ends.ForEach(static end => end());
        ends.Clear();
    }
}
