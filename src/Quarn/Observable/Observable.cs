using System.Runtime.CompilerServices;

namespace Spirefold;

/// <summary>A value that announces every set that changes it. Without a comparer every set counts as a change.</summary>
public class Observable<T>(T initialValue, IEqualityComparer<T>? comparer) : IObservable<T>
{
    private readonly IEqualityComparer<T>? comparer = comparer;
    private T value = initialValue;

    public Observable()
        : this(default!)
    {
    }

    public Observable(T initialValue)
        : this(initialValue, EqualityComparer<T>.Default)
    {
    }

    public event EventHandler<EventArgs?>? Changed;

    /// <summary>Follows <see cref="Changed"/>, with the same event data.</summary>
    public event EventHandler<ModifiedEventArgs>? ChangedValue;

    public T Value
    {
        get => value;
        set
        {
            if (comparer is not null && comparer.Equals(this.value, value))
            {
                return;
            }

            var change = new ModifiedEventArgs(this.value, value);
            this.value = value;
            Changed?.Raise(this, change);
            ChangedValue?.Raise(this, change);
        }
    }

    /// <summary>For a value that changed inside.</summary>
    public void RaiseChanged()
    {
        Changed?.Raise(this, null);
        ChangedValue?.Raise(this, new ModifiedEventArgs(value, value));
    }

    /// <summary>Equals an observable of an equal value, and the plain value too.</summary>
    public override bool Equals(object? obj) =>
        obj is Observable<T> other && comparer is not null
            ? comparer.Equals(value, other.value)
            : value?.Equals(obj) ?? ReferenceEquals(this, obj);

    /// <summary>Differs between observables of equal values, so that a set keeps each of them. Changes with the value.</summary>
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this) ^ (value?.GetHashCode() ?? 0);

    public override string ToString() => value?.ToString() ?? "null";

    public sealed class ModifiedEventArgs(T oldValue, T newValue) : EventArgs
    {
        public T OldValue { get; } = oldValue;

        public T NewValue { get; } = newValue;
    }
}
