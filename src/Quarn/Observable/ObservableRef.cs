using System.Diagnostics.CodeAnalysis;

namespace Spirefold;

/// <summary>Passes on the value and the changes of an observable that may be exchanged or missing.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class ObservableRef<T> : IObservable<T?>, IDisposable
{
    private IObservable<T>? observable;
    private bool isDisposed;

    /// <summary>Also raised whenever <see cref="Observable"/> is set.</summary>
    public event EventHandler<EventArgs?>? Changed;

    public IObservable<T>? Observable
    {
        get => observable;
        set
        {
            if (observable is not null)
            {
                observable.Changed -= OnChanged;
            }

            observable = value;
            if (observable is not null)
            {
                observable.Changed += OnChanged;
            }

            OnChanged(this, null);
        }
    }

    public T? Value => observable is null ? default : observable.Value;

    public bool TryGetValue([MaybeNullWhen(false)] out T value)
    {
        value = observable is null ? default : observable.Value;
        return observable is not null;
    }

    public override string ToString() => observable?.ToString() ?? "null";

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            Observable = null;
        }
    }

    private void OnChanged(object? sender, EventArgs? e) => Changed?.Raise(this, null);
}
