namespace Quarn.Ads;

/// <summary>Finds the object that a callback is about, as long as somebody else holds it.</summary>
internal sealed class WeakReferenceMap<T>
    where T : class
{
    private readonly Dictionary<NativeInterface.NativeHandle, WeakReference<T>> references = [];

    /// <summary>What stands for no native object is left out.</summary>
    public void Add(NativeInterface.NativeHandle key, T value)
    {
        if (key != NativeInterface.NativeHandle.Zero)
        {
            references[key] = new WeakReference<T>(value);
        }
    }

    public T? Get(NativeInterface.NativeHandle key) =>
        references.TryGetValue(key, out var reference) && reference.TryGetTarget(out var value) ? value : null;

    public void Remove(NativeInterface.NativeHandle key) => references.Remove(key);
}
