namespace Spirefold;

/// <summary>One share in something that is counted. Given back once, however often it is disposed.</summary>
public sealed class DisposableRefCounter(Action decrement) : IDisposable
{
    private Action? decrement = decrement ?? throw new ArgumentNullException(null, "'decrement' must not be null");

    public void Dispose()
    {
        var giveBack = decrement;
        decrement = null;
        giveBack?.Invoke();
    }
}
