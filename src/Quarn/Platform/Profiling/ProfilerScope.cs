namespace Quarn.Core.Util.Profiling;

/// <summary>Marks the place in code that this thread's transfers belong to, until it is disposed. Scopes nest.</summary>
public abstract class ProfilerScope : IDisposable
{
    private readonly ScopeManager? manager;
    private readonly string? parentScopeUid;
    private bool isDisposed;

    private protected ProfilerScope(ScopeManager? manager, string scopeName, string scopeUid)
    {
        this.manager = manager;
        parentScopeUid = manager?.CurrentScopeUid;
        manager?.OnScopeBegin(scopeName, scopeUid);
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            manager?.OnScopeEnd(parentScopeUid);
        }
    }
}
