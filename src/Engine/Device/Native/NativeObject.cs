namespace Spirefold.Engine;

/// <summary>An object of a native class. Releasing it ends this reference, not the object.</summary>
public sealed class NativeObject : IDisposable
{
    private object? target;

    public NativeObject(string className, params object?[] arguments)
        : this(NativeBridge.Create(className, arguments))
    {
    }

    internal NativeObject(object target) => this.target = target;

    internal object Target => target ?? throw new ObjectDisposedException(nameof(NativeObject));

    public T? Call<T>(string method, params object?[] arguments) =>
        NativeBridge.Convert<T>(NativeBridge.Call(Target.GetType(), Target, method, arguments), method);

    /// <summary>Calls and forgets the answer.</summary>
    public void Call(string method, params object?[] arguments) =>
        NativeBridge.Call(Target.GetType(), Target, method, arguments);

    public T? Get<T>(string field) => NativeBridge.Convert<T>(NativeBridge.Get(Target.GetType(), Target, field), field);

    public void Dispose() => target = null;
}
