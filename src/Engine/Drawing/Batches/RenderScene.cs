using System.Numerics;

namespace Spirefold.Engine;

/// <summary>All renderers that are shown, as batches. Between frames it only follows what changed.</summary>
internal static class RenderScene
{
    // Longer than a car waits at a crossing, so that its shadow is not drawn into the kept map for nothing.
    private const int FramesToStandStill = 90;

    // What is new and moves at all does so by then.
    private const int FramesToSettle = 2;

    // Who has set out so often is a part of the traffic.
    private const int MostDoublings = 6;

    // So many frames an empty batch waits for something new.
    private const int FramesToKeepEmpty = 600;

    /// <summary>Joints of a figure.</summary>
    public const int JointLimit = 24;

    private static readonly Dictionary<BatchKey, Batch> ByKey = [];
    private static readonly List<Renderer> Changed = [];
    private static int globalsVersion;

    /// <summary>Tall things first and flat ground last, so that little is drawn that others cover.</summary>
    public static List<Batch> Batches { get; } = [];

    /// <summary>One row for each material, and for each renderer with values of its own.</summary>
    public static ValueTable Values { get; } = new(InstanceValues.RowLength, 4);

    /// <summary>One row for each jointed figure: three texels a joint.</summary>
    public static ValueTable Joints { get; } = new(JointLimit * 3, 1);

    public static ShadowMap Shadows { get; } = new();

    public static void NoteChange(Renderer renderer) => Changed.Add(renderer);

    /// <summary>For frames that nobody draws.</summary>
    public static void ForgetChanges() => Changed.Clear();

    /// <summary>Brings the batches in line with all changes since the last call.</summary>
    public static void Update()
    {
        if (Clock.Frame % FramesToKeepEmpty == 0)
        {
            DropEmptyBatches();
        }

        FollowMaterials();
        for (var i = 0; i < Changed.Count; i++)
        {
            Apply(Changed[i], Changed[i].TakeChanges());
        }

        Changed.Clear();
    }

    public static void Remove(Renderer renderer)
    {
        foreach (ref var placement in renderer.Placements.AsSpan())
        {
            if (placement.Batch is null)
            {
                continue;
            }

            ForgetShadow(ref placement.Batch.Instances[placement.Index]);
            placement.Batch.RemoveAt(placement.Index);
            placement.Batch = null;
            ReturnRow(ref placement);
        }
    }

    /// <summary>They hold on to meshes and materials that nobody else may need any more.</summary>
    public static void DropEmptyBatches()
    {
        for (var i = Batches.Count - 1; i >= 0; i--)
        {
            if (Batches[i].Count == 0)
            {
                Values.Return(Batches[i].ValueRow);
                ByKey.Remove(Batches[i].Key);
                Batches.RemoveAt(i);
            }
        }
    }

    private static void Apply(Renderer renderer, RendererChange changes)
    {
        var matrix = renderer.DrawnMatrix;
        if ((changes & RendererChange.Content) != 0 || renderer.IsMirrored != IsMirrored(matrix))
        {
            Remove(renderer);
            if (renderer.IsActiveAndEnabled)
            {
                renderer.FollowPose();
                Place(renderer, matrix);
            }

            return;
        }

        if ((changes & RendererChange.Pose) != 0)
        {
            renderer.FollowPose();
        }

        for (var slot = 0; slot < renderer.Placements.Length; slot++)
        {
            ref var placement = ref renderer.Placements[slot];
            if (placement.Batch is null)
            {
                continue;
            }

            if ((changes & RendererChange.Pose) != 0)
            {
                ref var instance = ref placement.Batch.Instances[placement.Index];
                instance.Departures += instance.HasKeptShadow ? 1 : 0;
                ForgetShadow(ref instance);
                instance.StillFrom = Clock.Frame + (FramesToStandStill << Math.Min(instance.Departures, MostDoublings));
                SetPose(renderer, slot, matrix);
            }

            if ((changes & RendererChange.Values) != 0)
            {
                SetValues(renderer, slot);
            }
        }
    }

    private static void Place(Renderer renderer, in Matrix4x4 matrix)
    {
        renderer.IsMirrored = IsMirrored(matrix);
        var mesh = renderer.DrawnMesh;
        if (mesh == null)
        {
            return;
        }

        var parts = mesh.Parts;
        var count = Math.Min(parts.Length, renderer.SharedMaterials.Length);
        renderer.ReserveSlots(count);
        for (var slot = 0; slot < count; slot++)
        {
            var material = renderer.SharedMaterials[slot];
            if (material == null || material.Shader is null || parts[slot].IndexCount == 0)
            {
                continue;
            }

            var batch = BatchFor(new BatchKey(
                mesh,
                parts[slot],
                material,
                renderer.PictureOf(slot),
                renderer.SceneObject.Layer,
                renderer.SortingOrder,
                renderer.CastsShadow && material.Shader.IsLit,
                renderer.IsMirrored,
                renderer.JointRow >= 0,
                renderer.IsOnCanvas));
            renderer.Placements[slot] = new Placement { Batch = batch, Index = batch.Add(renderer, slot), ValueRow = -1 };
            batch.Instances[^1].StillFrom = Clock.Frame + FramesToSettle;
            SetPose(renderer, slot, matrix);
            SetValues(renderer, slot);
        }
    }

    private static Batch BatchFor(BatchKey key)
    {
        if (!ByKey.TryGetValue(key, out var batch))
        {
            ByKey[key] = batch = new Batch(key);
            var height = key.Mesh.Bounds.Size.Y;
            var index = Batches.FindIndex(b => b.Key.Mesh.Bounds.Size.Y < height);
            Batches.Insert(index < 0 ? Batches.Count : index, batch);
            FillRow(batch);
        }

        return batch;
    }

    private static void SetPose(Renderer renderer, int slot, in Matrix4x4 matrix)
    {
        ref var placement = ref renderer.Placements[slot];
        var bounds = renderer.DrawnBoundsOf(slot).Transform(matrix);
        placement.Batch!.Instances[placement.Index].Sphere = new Vector4(bounds.Center, bounds.Extents.Length());
        placement.Batch.Records[placement.Index].Place(matrix);
    }

    private static void SetValues(Renderer renderer, int slot)
    {
        ref var placement = ref renderer.Placements[slot];
        var batch = placement.Batch!;
        var source = renderer.ValuesOf(slot);
        if (!renderer.HasOwnValues(slot))
        {
            ReturnRow(ref placement);
        }
        else if (batch.Key.Material.Shader!.IsLit)
        {
            placement.ValueRow = placement.ValueRow < 0 ? Values.Take() : placement.ValueRow;
            InstanceValues.Fill(Values.Row(placement.ValueRow), source);
        }

        var row = placement.ValueRow < 0 ? batch.ValueRow : placement.ValueRow;
        InstanceValues.Fill(ref batch.Records[placement.Index], batch.Key.Material.Shader!, source, renderer, row);
    }

    // The values of materials and globals reach the instances that have none of their own.
    private static void FollowMaterials()
    {
        var allChanged = globalsVersion != ShaderGlobals.InstanceVersion;
        globalsVersion = ShaderGlobals.InstanceVersion;
        foreach (var batch in Batches)
        {
            if (allChanged || batch.ValuesVersion != batch.Key.Material.Values.Version)
            {
                FillRow(batch);
                foreach (ref var instance in batch.Instances)
                {
                    var samePicture = ReferenceEquals(instance.Renderer.PictureOf(instance.Slot), batch.Key.Picture);
                    instance.Renderer.Change(samePicture ? RendererChange.Values : RendererChange.Content);
                }
            }
        }
    }

    /// <summary>Has the row of values of a batch that is none of the scene's in line with its material.</summary>
    public static void FollowMaterial(Batch batch)
    {
        if (batch.ValuesVersion != batch.Key.Material.Values.Version)
        {
            FillRow(batch);
        }
    }

    private static void FillRow(Batch batch)
    {
        batch.ValuesVersion = batch.Key.Material.Values.Version;
        batch.ValueRow = batch.ValueRow < 0 ? Values.Take() : batch.ValueRow;
        InstanceValues.Fill(Values.Row(batch.ValueRow), new ValueSource(null, null, batch.Key.Material.Values));
    }

    private static void ForgetShadow(ref Instance instance)
    {
        if (instance.HasKeptShadow)
        {
            instance.HasKeptShadow = false;
            Shadows.NoteChange(instance.Sphere);
        }
    }

    private static void ReturnRow(ref Placement placement)
    {
        if (placement.ValueRow >= 0)
        {
            Values.Return(placement.ValueRow);
            placement.ValueRow = -1;
        }
    }

    private static bool IsMirrored(in Matrix4x4 m) =>
        Vector3.Dot(Vector3.Cross(new Vector3(m.M11, m.M12, m.M13), new Vector3(m.M21, m.M22, m.M23)), new Vector3(m.M31, m.M32, m.M33)) < 0;
}
