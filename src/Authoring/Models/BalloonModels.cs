using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>The balloon that drifts over the city, and the glider that its pilot escapes with. Both fly towards +z.</summary>
internal static class BalloonModels
{
    /// <summary>Its texture coordinates run once around it and up from its mouth, for stripes of any number.</summary>
    public static Mesh Envelope()
    {
        var kit = new MeshKit();
        kit.At(y: 0.3f).Lathe(Paints.White, 16, null, (0.08f, 0), (0.22f, 0.2f), (0.34f, 0.42f), (0.38f, 0.6f), (0.34f, 0.78f), (0.2f, 0.92f), (0, 0.97f));
        return kit.ToMesh("Balloon", onGround: false).WithPattern(static (at, normal) =>
        {
            // A face that crosses the seam keeps to the side that it looks to.
            var middle = MathF.Atan2(normal.X, normal.Z) / MathF.Tau;
            var around = MathF.Atan2(at.X, at.Z) / MathF.Tau;
            return new Vector2(1 + around - MathF.Round(around - middle), (at.Y - 0.3f) / 0.97f);
        });
    }

    public static Mesh Basket()
    {
        var kit = new MeshKit();
        kit.Closed(0.15f, 0.1f, 0.15f, Paints.Wood);
        kit.At(y: 0.1f).Closed(0.165f, 0.016f, 0.165f, Paints.DarkWood);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            kit.Beam(new(x * 0.07f, 0.1f, z * 0.07f), new(x * 0.055f, 0.3f, z * 0.055f), 0.007f, Paints.DarkWood);
            kit.At(x * 0.09f, 0.03f, z * 0.04f).Ball(0.018f, Paints.Sand);
        }

        kit.At(y: 0.2f).Lathe(Paint.Rgb(0xFFB040).Glowing(0.7f), 5, null, (0.012f, 0), (0.024f, 0.03f), (0, 0.09f));
        kit.At(y: 0.1f).Box(0.045f, 0.05f, 0.035f, Paints.Blue);
        kit.At(y: 0.15f).Box(0.04f, 0.036f, 0.036f, 0xF8D3B4);
        return kit.ToMesh("BalloonBasket", onGround: false);
    }

    /// <summary>The glider's cloth, of the same pattern as the balloon's.</summary>
    public static Mesh Wings()
    {
        const float Span = 0.39f;
        var kit = new MeshKit();
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Scaled(-1, 1, 1)])
        {
            var (nose, tail, front, back) = (new Vector3(0, 0.2f, 0.2f), new Vector3(0, 0.2f, -0.1f), new Vector3(Span, 0.24f, 0.005f), new Vector3(Span, 0.24f, -0.17f));
            side.Face(Paints.White, tail, nose, front, back);
            side.Face(Paints.White.Times(0.8f), back, front, nose, tail);
        }

        return kit.ToMesh("Glider", onGround: false).WithPattern(static (at, _) => new Vector2((at.X + Span) / (2 * Span), (at.Z + 0.17f) / 0.37f));
    }

    /// <summary>Who hangs below it.</summary>
    public static Mesh Pilot()
    {
        var kit = new MeshKit();
        foreach (var x in (ReadOnlySpan<float>)[-0.02f, 0.02f])
        {
            kit.Beam(new(x, 0.05f, 0.02f), new(x, 0.2f, 0.02f), 0.007f, Paints.Metal);
        }

        kit.At(y: 0.03f).Closed(0.05f, 0.04f, 0.13f, Paints.Blue);
        kit.At(0, 0.035f, 0.085f).Closed(0.04f, 0.04f, 0.04f, 0xF8D3B4);
        return kit.ToMesh("GliderPilot", onGround: false);
    }

    /// <summary>Says where on the cloth each corner lies, by its place and where it looks to.</summary>
    private static Mesh WithPattern(this Mesh mesh, Func<Vector3, Vector3, Vector2> place)
    {
        mesh.Uvs = [.. mesh.Vertices.Zip(mesh.Normals, place)];
        return mesh;
    }
}
