namespace Spirefold;

/// <summary>Calls back once, as soon as the observable's value passes the test; at once if it does already.</summary>
public sealed class OneShotCallbackWhenAssigned<T> : IDisposable
{
    private readonly IObservable<T> condition;
    private readonly Func<T, bool> test;
    private readonly Action callback;
    private bool isDisposed;

    public OneShotCallbackWhenAssigned(IObservable<T> condition, Func<T, bool> test, Action callback)
    {
        (this.condition, this.test, this.callback) = (condition, test, callback);
        condition.Changed += OnChanged;
        OnChanged(condition, null);
    }

    public void Dispose()
    {
        isDisposed = true;
        condition.Changed -= OnChanged;
    }

    private void OnChanged(object? sender, EventArgs? e)
    {
        if (!isDisposed && test(condition.Value))
        {
            condition.Changed -= OnChanged;
            callback();
        }
    }
}
