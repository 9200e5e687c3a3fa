namespace Quarn;

/// <summary>For classes whose heirs have something to end.</summary>
public abstract class DisposableBase : IDisposable
{
    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }
}
