using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Shows something in the scene, with one shared material for each of its slots.</summary>
public abstract class Renderer : Component
{
    private Material?[] materials = [];
    private PropertyBlock? block;
    private PropertyBlock?[] slotBlocks = [];

    /// <summary>In the order of the slots. Assigning copies the list, never the materials.</summary>
    public ReadOnlySpan<Material?> SharedMaterials
    {
        get => materials;
        set
        {
            if (!value.SequenceEqual(materials))
            {
                materials = value.ToArray();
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
    public Bounds Bounds => LocalBounds.Transform(Transform.WorldMatrix);

    public abstract Bounds LocalBounds { get; }

    /// <summary>Among see-through things, and among those that ignore depth, a higher one draws later.</summary>
    public int SortingOrder
    {
        get;
        set
        {
            field = value;
            Change(RendererChange.Content);
        }
    }

    public bool CastsShadow
    {
        get;
        set
        {
            field = value;
            Change(RendererChange.Content);
        }
    }
    = true;

    public void GetSharedMaterials(List<Material?> found)
    {
        found.Clear();
        found.AddRange(materials);
    }

    /// <summary>Replaces the content of <paramref name="target"/> with the values that one slot, or the whole renderer, has of its own.</summary>
    public void GetBlock(PropertyBlock target, int? slot = null)
    {
        var source = slot is { } index ? slotBlocks.ElementAtOrDefault(index) : block;
        if (source is null)
        {
            target.Clear();
        }
        else
        {
            target.CopyFrom(source);
        }
    }

    /// <summary>Copies the values; null or an empty block gives the material's own back.</summary>
    public void SetBlock(PropertyBlock? source, int? slot = null)
    {
        if (slot is { } index)
        {
            if (index >= slotBlocks.Length)
            {
                Array.Resize(ref slotBlocks, index + 1);
            }

            Copy(source, ref slotBlocks[index]);
        }
        else
        {
            Copy(source, ref block);
        }

        Change(RendererChange.Values);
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

    private protected void Change(RendererChange change)
    {
    }
}
