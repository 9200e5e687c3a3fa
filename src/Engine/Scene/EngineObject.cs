namespace Spirefold.Engine;

/// <summary>
/// Anything that can be destroyed while C# still holds it: scene objects, components, assets.
/// A destroyed one equals null by <c>==</c>, but keeps its identity and its plain members.
/// </summary>
/// <remarks><c>is null</c>, <c>?.</c> and <c>==</c> on an interface do not see destruction: ask <see cref="Life.IsAlive"/>.</remarks>
public abstract class EngineObject
{
    private static int lastInstanceId;
    private int instanceId;

    /// <summary>Stable and unique for the run.</summary>
    public int InstanceId
    {
        get
        {
            if (instanceId == 0)
            {
                Interlocked.CompareExchange(ref instanceId, Interlocked.Increment(ref lastInstanceId), 0);
            }

            return instanceId;
        }
    }

    public virtual string Name { get; set; } = "";

    /// <summary>True from the moment of destruction, which may come before the destroy hooks run.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Its counterpart while the tree that it belongs to is being copied.</summary>
    internal EngineObject? Twin { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        a is null ? b is null || b.IsDestroyed
        : b is null ? a.IsDestroyed
        : ReferenceEquals(a, b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>An asset lets go of what it holds; whoever still uses it gets nothing from it.</summary>
    public virtual void Destroy() => IsDestroyed = true;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => InstanceId;

    public override string ToString() => $"{Name} ({GetType().Name})";
}
