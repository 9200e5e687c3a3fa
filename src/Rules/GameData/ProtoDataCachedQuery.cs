/*
 * Runs a query over the game data on demand and keeps its results. A change in the database only
 * marks them as stale; the next GetResults cleans up the old ones and runs the query again.
 * Dispose ends the subscription and cleans up what is left.
 */
namespace Spirefold;

/// <summary>Keeps the answer of a query until the game data changes.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class ProtoDataCachedQuery<T> : IDisposable
    where T : ProtoData
{
    private readonly Lock lockObj = new();
    private readonly IProtoDatabase protodb;
    private readonly Func<IProtoDatabase, IEnumerable<T>> query;
    private readonly Action<T>? cleanupAction;
    private readonly List<T> results = [];
    /// <summary>
    /// Starts true so that the first GetResults runs the query.
    /// </summary>
    private bool dirty = true;
    private bool isDisposed;

    public ProtoDataCachedQuery(IProtoDatabase protodb, Func<IProtoDatabase, IEnumerable<T>> query, Action<T>? cleanupAction = null)
    {
        ArgumentNullException.ThrowIfNull(protodb);
        ArgumentNullException.ThrowIfNull(query);
        (this.protodb, this.query, this.cleanupAction) = (protodb, query, cleanupAction);
        protodb.Changed += OnChanged;
    }

    /// <summary>The same list on every call.</summary>
    public IReadOnlyList<T> GetResults()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        lock (lockObj)
        {
            if (dirty)
            {
                Empty();
                results.AddRange(query(protodb));
                // Set only after the query succeeds; if it throws, the next call tries again.
                dirty = false;
            }

            return results;
        }
    }

    public void Invalidate() => dirty = true;

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            // Without this, the database's event would keep this object reachable.
            protodb.Changed -= OnChanged;
            Empty();
        }
    }

    private void OnChanged(object? sender, EventArgs args) => Invalidate();

    private void Empty()
    {
        // The cleanup needs the old results, so it runs before the list is cleared.
        if (cleanupAction is not null)
        {
            results.ForEach(cleanupAction);
        }

        results.Clear();
    }
}
