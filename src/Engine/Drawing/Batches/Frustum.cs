using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The six planes around what a camera sees, and the measure of how large things appear.</summary>
internal readonly struct Frustum
{
    private readonly Plane left;
    private readonly Plane right;
    private readonly Plane bottom;
    private readonly Plane top;
    private readonly Plane near;
    private readonly Plane far;

    public Frustum(in Matrix4x4 toClip)
    {
        var x = new Vector4(toClip.M11, toClip.M21, toClip.M31, toClip.M41);
        var y = new Vector4(toClip.M12, toClip.M22, toClip.M32, toClip.M42);
        var z = new Vector4(toClip.M13, toClip.M23, toClip.M33, toClip.M43);
        var w = new Vector4(toClip.M14, toClip.M24, toClip.M34, toClip.M44);
        left = Plane.Normalize(new Plane(w + x));
        right = Plane.Normalize(new Plane(w - x));
        bottom = Plane.Normalize(new Plane(w + y));
        top = Plane.Normalize(new Plane(w - y));
        near = Plane.Normalize(new Plane(w + z));
        far = Plane.Normalize(new Plane(w - z));
    }

    public bool Sees(Vector4 sphere)
    {
        var center = new Vector3(sphere.X, sphere.Y, sphere.Z);
        var reach = -sphere.W;
        return Plane.DotCoordinate(left, center) > reach
            && Plane.DotCoordinate(right, center) > reach
            && Plane.DotCoordinate(bottom, center) > reach
            && Plane.DotCoordinate(top, center) > reach
            && Plane.DotCoordinate(near, center) > reach
            && Plane.DotCoordinate(far, center) > reach;
    }
}
