using System.Numerics;

namespace Quarn.Qdk.Services.Common;

/// <summary>Helpers for data objects that compare and hash by value.</summary>
public abstract class DataObject
{
    protected static int RotateBits(int val, int count) => (int)BitOperations.RotateLeft((uint)val, count);

    protected static bool DictionaryEqual<TKey, TValue>(IDictionary<TKey, TValue>? a, IDictionary<TKey, TValue>? b) =>
        ReferenceEquals(a, b) || (a is not null && b is not null && a.Count == b.Count &&
            a.All(entry => b.TryGetValue(entry.Key, out var value) && EqualityComparer<TValue>.Default.Equals(entry.Value, value)));

    protected static bool SequenceEqual<T>(IEnumerable<T> a, IEnumerable<T> b, Func<T, T, bool>? compare = null) =>
        a.Count() == b.Count() && a.Zip(b).All(pair => (compare ?? EqualityComparer<T>.Default.Equals)(pair.First, pair.Second));
}
