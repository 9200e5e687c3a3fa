/*
 * Pairs a value with a flag that tells whether it is set, so a default struct is an empty option.
 * Some and Create make set ones, and the mapping, filtering and testing methods call their
 * delegate only when the flag is set. Equality and hashing leave the flag out, whereas Contains
 * and the text form go by it.
 */
using System.Collections;
using System.Globalization;

namespace Quarn.Core.Util;

/// <summary>A value that may be absent; as a sequence, zero or one element.</summary>
/// <remarks>Equality compares the held values alone: an empty option equals one that holds the type's default.</remarks>
public readonly struct Option<T> : IOption, IEnumerable<T>, IEquatable<Option<T>>
{
    private Option(T? value, bool isSet)
    {
        Value = value!;
        IsSet = isSet;
    }

    public static ValueEqualityComparer ValueComparer { get; } = new();

    public bool IsSet { get; }

    public bool IsEmpty => !IsSet;

    /// <summary>The default of the type when absent.</summary>
    public T Value { get; }

    public T? ValueOrDefault => Value;

    /// <summary>
    /// Null is accepted and gives a set option that holds null, where Create would give an empty
    /// one.
    /// </summary>
    public static Option<T> Some(T value) => new(value, true);

    public static Option<T> None() => default;

    /// <summary>Empty for null.</summary>
    public static Option<T> Create(T? value) => value is null ? None() : Some(value);

    /// <summary>
    /// A bare value on the left is not an option, so 5 == Some(5) is false, and so is null compared
    /// with an empty option.
    /// </summary>
    public static bool operator ==(object? left, Option<T> right) => left is Option<T> option && option.Equals(right);

    public static bool operator !=(object? left, Option<T> right) => !(left == right);

    public T ValueOrElse(T fallback) => IsSet ? Value : fallback;

    /// <summary>
    /// A mapper that returns null still gives a set option. To get an empty one, use FlatMap with a
    /// mapper that ends in Create.
    /// </summary>
    public Option<TU> Map<TU>(Func<T, TU> mapper) => IsSet ? Option<TU>.Some(mapper(Value)) : default;

    public Option<TU> FlatMap<TU>(Func<T, Option<TU>> mapper) => IsSet ? mapper(Value) : default;

    /// <summary>
    /// A null dictionary and a missing key both give an empty option, but a key stored with a null
    /// value gives a set one.
    /// </summary>
    public Option<TU> FlatLookup<TU>(IDictionary<T, TU>? dictionary) =>
        IsSet && dictionary is not null && dictionary.TryGetValue(Value, out var found) ? Option<TU>.Some(found) : default;

    public Option<T> Filter(Func<T, bool> predicate) => Exists(predicate) ? this : default;

    public bool Exists(Func<T, bool> predicate) => IsSet && predicate(Value);

    /// <summary>
    /// Unlike equality this needs a set option: for int, None() equals Some(0), yet
    /// None().Contains(0) is false.
    /// </summary>
    public bool Contains(T expectedValue) => IsSet && Equals((object?)Value, (object?)expectedValue);

    public bool Contains(Func<T, bool> predicate) => Exists(predicate);

    public IEnumerator<T> GetEnumerator()
    {
        if (IsSet)
        {
            yield return Value;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Equals(Option<T> other) => EqualityComparer<T>.Default.Equals(Value, other.Value);

    public override bool Equals(object? obj) => obj is Option<T> other && Equals(other);

    /// <summary>
    /// It must ignore IsSet as Equals does: for int, None() and Some(0) are equal and so need the
    /// same hash.
    /// </summary>
    public override int GetHashCode() => Value is null ? 0 : EqualityComparer<T>.Default.GetHashCode(Value);

    public override string ToString() => IsSet ? string.Create(CultureInfo.InvariantCulture, $"Some({Value})") : "None";

    public sealed class ValueEqualityComparer : IEqualityComparer<Option<T>>
    {
        public bool Equals(Option<T> x, Option<T> y) => x.Equals(y);

        public int GetHashCode(Option<T> obj) => obj.GetHashCode();
    }
}
