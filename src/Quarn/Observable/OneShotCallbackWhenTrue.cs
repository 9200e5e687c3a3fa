namespace Spirefold;

/// <summary>Calls back once, as soon as the condition holds; at once if it does already.</summary>
public sealed class OneShotCallbackWhenTrue(IObservable<bool> condition, Action callback) : IDisposable
{
    private readonly OneShotCallbackWhenAssigned<bool> oneShot = new(condition, static isTrue => isTrue, callback);

    public void Dispose() => oneShot.Dispose();
}
