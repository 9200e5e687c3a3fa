using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Draws many small pieces, which it places anew for each camera and frame.</summary>
public abstract class SwarmRenderer : Renderer
{
    private static readonly List<SwarmRenderer> Live = [];
    private static readonly Lazy<Material> Soft = new(MakeSoftMaterial);

    private Batch? pieces;

    internal static IReadOnlyList<SwarmRenderer> All => Live;

    internal override Mesh? DrawnMesh => null;

    internal override Matrix4x4 DrawnMatrix => Matrix4x4.Identity;

    /// <summary>What each piece is; null for a square.</summary>
    private protected virtual Mesh? PieceMesh => null;

    /// <summary>For those that were given none.</summary>
    private protected virtual Material UsualMaterial => Soft.Value;

    /// <summary>The pieces as this camera sees them, or null when there are none.</summary>
    internal Batch? Prepare(Camera camera)
    {
        var material = SharedMaterial != null ? SharedMaterial : UsualMaterial;
        if (material!.Shader is null)
        {
            return null;
        }

        var mesh = PieceMesh != null ? PieceMesh : Quads.Centered;
        var key = new BatchKey(mesh!, mesh!.Parts[0], material, material.MainTexture, SceneObject.Layer, SortingOrder, false, false, false, IsOnCanvas);
        if (pieces is null || pieces.Key != key)
        {
            Release();
            pieces = new Batch(key);
        }

        RenderScene.FollowMaterial(pieces);
        pieces.Clear();
        Place(camera, pieces);
        return pieces.Count > 0 ? pieces : null;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Live.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Live.Remove(this);
        Release();
    }

    private protected abstract void Place(Camera camera, Batch target);

    /// <summary>A square, or another mesh, by its axes.</summary>
    private protected void Add(Batch target, Vector3 at, Vector3 x, Vector3 y, Vector3 z, Color color)
    {
        var index = target.Add(this, 0);
        ref var record = ref target.Records[index];
        record.X = new Vector4(x.X, y.X, z.X, at.X);
        record.Y = new Vector4(x.Y, y.Y, z.Y, at.Y);
        record.Z = new Vector4(x.Z, y.Z, z.Z, at.Z);
        if (target.Key.Material.Shader!.IsLit)
        {
            record.Extra = new Vector4(target.ValueRow, -1, 1 - color.A, 0.5f);
            record.Tint = default;
        }
        else
        {
            record.Extra = new Vector4(0, 0, 1, 1);
            record.Tint = color * target.Key.Material.Color;
        }
    }

    private void Release()
    {
        if (pieces is { ValueRow: >= 0 })
        {
            RenderScene.Values.Return(pieces.ValueRow);
        }

        pieces = null;
    }

    private static Material MakeSoftMaterial()
    {
        const int Size = 32;
        var pixels = new Color32[Size * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var fromMiddle = (new Vector2((i % Size) + 0.5f, (i / Size) + 0.5f) / Size * 2) - Vector2.One;
            var cover = Math.Clamp((1 - fromMiddle.Length()) * 1.6f, 0, 1);
            pixels[i] = new Color(1, 1, 1, cover * cover * (3 - (2 * cover)));
        }

        return new Material(Shader.Flat, "Soft particle") { MainTexture = new Texture(Size, Size, pixels, "Soft disc") };
    }
}
