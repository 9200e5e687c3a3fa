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
        var mesh = kit.ToMesh("Balloon", onGround: false);
        var uvs = new Vector2[mesh.Vertices.Length];
        for (var i = 0; i < uvs.Length; i++)
        {
            // A face that crosses the seam keeps to the side that it looks to.
            var (at, normal) = (mesh.Vertices[i], mesh.Normals[i]);
            var middle = MathF.Atan2(normal.X, normal.Z) / MathF.Tau;
            var around = MathF.Atan2(at.X, at.Z) / MathF.Tau;
            uvs[i] = new Vector2(1 + around - MathF.Round(around - middle), (at.Y - 0.3f) / 0.97f);
        }

        mesh.Uvs = uvs;
        return mesh;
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

    public static Mesh Glider()
    {
        var kit = new MeshKit();
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Scaled(-1, 1, 1)])
        {
            for (var i = 0; i < 3; i++)
            {
                var (inner, outer) = (i * 0.13f, (i + 1) * 0.13f);
                Vector3 Front(float x) => new(x, 0.2f + (x * 0.1f), 0.2f - (x * 0.5f));
                Vector3 Back(float x) => new(x, 0.2f + (x * 0.1f), -0.1f - (x * 0.18f));
                var cloth = i % 2 == 0 ? Paints.Red : Paints.White;
                side.Face(cloth, Back(inner), Front(inner), Front(outer), Back(outer));
                side.Face(cloth.Times(0.8f), Back(outer), Front(outer), Front(inner), Back(inner));
            }

            side.Beam(new(0.02f, 0.05f, 0.02f), new(0.02f, 0.2f, 0.02f), 0.007f, Paints.Metal);
        }

        kit.At(y: 0.03f).Closed(0.05f, 0.04f, 0.13f, Paints.Blue);
        kit.At(0, 0.035f, 0.085f).Closed(0.04f, 0.04f, 0.04f, 0xF8D3B4);
        return kit.ToMesh("Glider", onGround: false);
    }
}
