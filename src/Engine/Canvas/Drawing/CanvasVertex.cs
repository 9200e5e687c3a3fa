using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>
/// A corner of what a graphic draws, in its rectangle's local space. New ones are made between others of the same shape.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct CanvasVertex
{
    public Vector3 Position;

    /// <summary>Texture coordinates; for boxes the distance from their centre.</summary>
    public Vector2 Uv;

    public Color32 Color;

    /// <summary>What the shader needs to know besides, by <see cref="Kind"/>.</summary>
    internal Vector4 Shape;

    internal CanvasShape Kind;

    /// <summary>Number of the texture, from 1.</summary>
    internal byte Texture;

    /// <summary>Number of the area that it is cut to; 0 for none.</summary>
    internal byte Clip;

    /// <summary>Corner radius of a picture.</summary>
    internal byte Radius;

    /// <summary>A corner on the way from one to another, with the colour that the graphic has there.</summary>
    public static CanvasVertex Between(in CanvasVertex start, in CanvasVertex end, float share) => start with
    {
        Position = Vector3.Lerp(start.Position, end.Position, share),
        Uv = Vector2.Lerp(start.Uv, end.Uv, share),
        Color = Color32.Lerp(start.Color, end.Color, share),
        Shape = Vector4.Lerp(start.Shape, end.Shape, share),
    };
}

internal enum CanvasShape : byte
{
    /// <summary>Shape: half width, half height, corner radius, softness. Negative softness draws a line of that width along the inner edge.</summary>
    Box,

    /// <summary>Out of the shape atlas. Shape: texels of widening, texels of softness.</summary>
    Outline,

    /// <summary>Shape: place from the centre, half width, half height.</summary>
    Picture,

    /// <summary>Nothing but colour.</summary>
    Flat,
}
