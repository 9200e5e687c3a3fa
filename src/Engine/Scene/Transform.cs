using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// Place in the tree and in space: left-handed, x right, y up, z forward, one unit a tile, angles in degrees.
/// World values are right in the same call that moved something.
/// </summary>
public class Transform : Component
{
    private readonly List<Transform> children = [];
    [Authored] private Vector3 localPosition;
    [Authored] private Quaternion localRotation = Quaternion.Identity;
    [Authored] private Vector3 localScale = Vector3.One;
    private Matrix4x4 worldMatrix = Matrix4x4.Identity;
    private Quaternion worldRotation = Quaternion.Identity;
    private bool isCurrent;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    /// <summary>The same list, for loops that every instance runs through.</summary>
    internal List<Transform> ChildList => children;

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            MainThread.Require();
            var siblings = Siblings;
            if (siblings.IndexOf(this) == value)
            {
                return;
            }

            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            NoteChildrenChanged(Parent);
        }
    }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            Invalidate();
            OnPlaced();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>Degrees about x (pitch, positive looks down), y (yaw, +z towards +x) and z (roll); read back as 0..360.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Angles.ToEuler(localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 EulerAngles
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return worldRotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>The lengths of the world axes; exact as long as no rotated child lies under an uneven scale.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = WorldMatrix;
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>From local to world space, for row vectors.</summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            Refresh();
            return worldMatrix;
        }
    }

    /// <summary>Grows with every change of the child list.</summary>
    internal int ChildrenVersion { get; private set; }

    /// <summary>Told once when the cached world values go stale, and again only after they were read.</summary>
    internal event Action? Moved;

    // The root of a template stands alone.
    private List<Transform> Siblings => Parent?.children ?? (SceneObject.IsTemplate ? [] : SceneGraph.Roots);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Puts this object under another, or at the root; it becomes the last child.</summary>
    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        MainThread.Require();
        for (var at = parent; at is not null; at = at.Parent)
        {
            if (ReferenceEquals(at, this))
            {
                throw new InvalidOperationException($"{Name} can't lie below itself.");
            }
        }

        if (SceneObject.IsTemplate && parent?.SceneObject.IsTemplate != true)
        {
            throw new InvalidOperationException($"{Name} is a template: put an instance of it into the scene.");
        }

        var (position, rotation, scale) = keepWorldPose ? (Position, Rotation, WorldScale) : default;
        Siblings.Remove(this);
        NoteChildrenChanged(Parent);
        Join(parent);
        if (keepWorldPose)
        {
            localScale = parent is null ? scale : Angles.Divide(scale, parent.WorldScale);
            Rotation = rotation;
            Position = position;
        }

        Invalidate();
        SceneObject.RefreshActivity();
        if (SceneObject.IsDestroyed)
        {
            // The end of its former parent won't reach it any more.
            SceneGraph.Doom(SceneObject);
        }
    }

    /// <summary>Position, rotation and scale back to those of the parent.</summary>
    public void ResetLocal()
    {
        localPosition = Vector3.Zero;
        localRotation = Quaternion.Identity;
        localScale = Vector3.One;
        Invalidate();
        OnPlaced();
    }

    public void LookAt(Vector3 target) => Rotation = Angles.LookRotation(target - Position);

    /// <summary>Becomes the last child; of the scene itself without a parent.</summary>
    internal void Join(Transform? parent)
    {
        Parent = parent;
        Siblings.Add(this);
        NoteChildrenChanged(parent);
        OnParentChanged();
    }

    /// <summary>Joins a tree that is still being made, and in which nobody wants to hear of it.</summary>
    internal void Link(Transform parent)
    {
        Parent = parent;
        parent.children.Add(this);
    }

    internal void Detach()
    {
        Siblings.Remove(this);
        NoteChildrenChanged(Parent);
        Parent = null;
    }

    /// <summary>Someone else has set the local position.</summary>
    private protected virtual void OnPlaced() { }

    private protected virtual void OnParentChanged() { }

    /// <summary>A child came, went or changed its place. Models stand on plain objects, so the canvas above them hears of it too.</summary>
    private protected virtual void OnChildrenChanged() => Parent?.OnChildrenChanged();

    /// <summary>Sets the local position without telling <see cref="OnPlaced"/>.</summary>
    private protected void Place(Vector3 position)
    {
        localPosition = position;
        Invalidate();
    }

    private protected void Invalidate()
    {
        MainThread.Require();
        MarkStale();
    }

    private void MarkStale()
    {
        if (!isCurrent)
        {
            return;
        }

        isCurrent = false;
        Moved?.Invoke();
        foreach (var child in children)
        {
            child.MarkStale();
        }
    }

    private static void NoteChildrenChanged(Transform? parent)
    {
        if (parent is not null)
        {
            parent.ChildrenVersion++;
            parent.OnChildrenChanged();
        }
    }

    // A stale parent has only stale children, so Invalidate may stop at the first stale one.
    private void Refresh()
    {
        if (isCurrent)
        {
            return;
        }

        worldMatrix = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
        worldMatrix.Translation = localPosition;
        worldRotation = localRotation;
        if (Parent is not null)
        {
            worldMatrix *= Parent.WorldMatrix;
            worldRotation = Parent.worldRotation * localRotation;
        }

        isCurrent = true;
    }
}
