using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Shows a sprite as a flat thing in the world, facing towards -z.</summary>
public sealed class SpriteRenderer : Renderer
{
    private static readonly Lazy<Material> Plain = new(static () => new Material(Shader.Flat, "Sprite"));

    public SpriteRenderer() => SharedMaterial = Plain.Value;

    [Authored]
    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    [Authored]
    public Color Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Change(RendererChange.Values);
            }
        }
    }
    = Color.White;

    [Authored]
    public bool IsFlipped
    {
        get;
        set => Set(ref field, value);
    }

    internal override Mesh? DrawnMesh => Sprite != null ? Quads.Centered : null;

    internal override Matrix4x4 DrawnMatrix
    {
        get
        {
            if (Sprite == null)
            {
                return Transform.WorldMatrix;
            }

            var bounds = Sprite!.Bounds;
            return Matrix4x4.CreateScale(bounds.Size with { Z = 1 }) * Matrix4x4.CreateTranslation(bounds.Center) * Transform.WorldMatrix;
        }
    }

    internal override Vector4 TextureArea
    {
        get
        {
            var area = Sprite!.UvRect;
            return IsFlipped ? new Vector4(area.XMax, area.Y, -area.Width, area.Height) : new Vector4(area.X, area.Y, area.Width, area.Height);
        }
    }

    internal override Color DrawnColor => Color;

    internal override Texture? PictureOf(int slot) => Sprite?.Texture;
}
