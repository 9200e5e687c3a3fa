using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>What the graphics card reads once for each instance.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct InstanceRecord
{
    public const int Size = 80;

    /// <summary>The columns of the world matrix: each gives one coordinate by a dot product.</summary>
    public Vector4 X;
    public Vector4 Y;
    public Vector4 Z;

    /// <summary>Lit: value row, joint row, fade, random value. Flat: texture rectangle. Footprint: centre and size.</summary>
    public Vector4 Extra;

    /// <summary>Lit: flash colour and strength. Others: colour.</summary>
    public Vector4 Tint;

    public void Place(in Matrix4x4 m)
    {
        X = new Vector4(m.M11, m.M21, m.M31, m.M41);
        Y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        Z = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}
