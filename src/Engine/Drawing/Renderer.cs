using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Shows something in the scene, with one shared material for each of its slots.</summary>
public abstract class Renderer : Component
{
    private static readonly int MainTextureId = ShaderProperty.Id("_MainTex");

    private readonly Action noteLayer;
    [Authored] private Material?[] materials = [];
    private PropertyBlock? block;
    private PropertyBlock?[] slotBlocks = [];
    private RendererChange changes;

    protected Renderer()
    {
        NoteMove = () => Change(RendererChange.Pose);
        noteLayer = () => Change(RendererChange.Content);
    }

    /// <summary>In the order of the slots. Assigning copies the list, never the materials.</summary>
    public ReadOnlySpan<Material?> SharedMaterials
    {
        get => materials;
        set
        {
            if (!value.SequenceEqual(materials))
            {
                materials = materials.Length == value.Length ? materials : new Material?[value.Length];
                value.CopyTo(materials);
                Change(RendererChange.Content);
            }
        }
    }

    /// <summary>The first slot's.</summary>
    public Material? SharedMaterial
    {
        get => materials is [var first, ..] ? first : null;
        set => SharedMaterials = materials.Length < 2 ? [value] : [value, .. materials.AsSpan(1)];
    }

    /// <summary>The box around it in the world, as of this moment.</summary>
    public virtual Bounds Bounds => DrawnBounds.Transform(DrawnMatrix);

    /// <summary>Among see-through things a higher one is drawn later, whatever its distance.</summary>
    [Authored]
    public int SortingOrder
    {
        get;
        set => Set(ref field, value);
    }

    [Authored]
    public bool CastsShadow
    {
        get;
        set => Set(ref field, value);
    }
    = true;

    private protected Action NoteMove { get; }

    internal Placement[] Placements { get; private set; } = [];

    internal bool IsMirrored { get; set; }

    /// <summary>The canvas draws it, in its own order; cameras skip it.</summary>
    internal bool IsOnCanvas
    {
        get;
        set => Set(ref field, value);
    }

    internal abstract Mesh? DrawnMesh { get; }

    internal virtual Bounds DrawnBounds => DrawnMesh is { } mesh && mesh != null ? mesh.Bounds : default;

    /// <summary>Around what one slot shows.</summary>
    internal virtual Bounds DrawnBoundsOf(int slot) => DrawnBounds;

    internal virtual Matrix4x4 DrawnMatrix => Transform.WorldMatrix;

    /// <summary>The row of its joints' places; -1 when it has none.</summary>
    internal virtual int JointRow => -1;

    /// <summary>The part of the texture that it shows: x, y, width and height.</summary>
    internal virtual Vector4 TextureArea => new(0, 0, 1, 1);

    internal virtual Color DrawnColor => Color.White;

    /// <summary>Replaces the content of <paramref name="target"/> with the values that one slot, or the whole renderer, has of its own.</summary>
    public void GetBlock(PropertyBlock target, int? slot = null)
    {
        if ((slot is { } index ? BlockOf(index) : block) is { } source)
        {
            target.CopyFrom(source);
        }
        else
        {
            target.Clear();
        }
    }

    /// <summary>Copies the values; null or an empty block gives back those of the material.</summary>
    public void SetBlock(PropertyBlock? source, int? slot = null)
    {
        if (slot is not { } index)
        {
            Copy(source, ref block);
        }
        else
        {
            if (index >= slotBlocks.Length)
            {
                Array.Resize(ref slotBlocks, index + 1);
            }

            Copy(source, ref slotBlocks[index]);
        }

        Change(RendererChange.Values);
    }

    /// <summary>For those who keep more than one place.</summary>
    internal virtual void FollowPose() { }

    internal void Change(RendererChange change)
    {
        // Whoever is enabled later is looked at anew.
        if (!IsLive)
        {
            return;
        }

        if (changes == RendererChange.None)
        {
            RenderScene.NoteChange(this);
        }

        changes |= change;
    }

    internal RendererChange TakeChanges()
    {
        var taken = changes;
        changes = RendererChange.None;
        return taken;
    }

    internal void ReserveSlots(int count)
    {
        if (Placements.Length != count)
        {
            Placements = new Placement[count];
        }
    }

    internal bool HasOwnValues(int slot) => block is { IsEmpty: false } || BlockOf(slot) is { IsEmpty: false };

    internal ValueSource ValuesOf(int slot) => new(BlockOf(slot), block, materials[slot]!.Values);

    internal virtual Texture? PictureOf(int slot) => ValuesOf(slot).GetTexture(MainTextureId);

    protected override void OnEnable()
    {
        Transform.Moved += NoteMove;
        SceneObject.LayerChanged += noteLayer;
        Change(RendererChange.Content);
        NoteCanvas();
    }

    protected override void OnDisable()
    {
        Transform.Moved -= NoteMove;
        SceneObject.LayerChanged -= noteLayer;
        RenderScene.Remove(this);
        NoteCanvas();
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Change(RendererChange.Content);
        }
    }

    private static void Copy(PropertyBlock? source, ref PropertyBlock? target)
    {
        if (source is null or { IsEmpty: true })
        {
            target?.Clear();
            return;
        }

        target ??= new PropertyBlock();
        target.CopyFrom(source);
    }

    // Below a rectangle it may be a part of an interface, which then draws it in its own order.
    private void NoteCanvas()
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if (at is CanvasRect rect)
            {
                rect.Canvas?.NoteTree();
                return;
            }
        }
    }

    private PropertyBlock? BlockOf(int slot) => slot < slotBlocks.Length ? slotBlocks[slot] : null;
}
