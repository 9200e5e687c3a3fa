using System.Numerics;

namespace Spirefold.Authoring.Models;

/// <summary>Smooth chance over the land, the same for every build.</summary>
internal static class Noise
{
    /// <summary>-1..1, with hills about that many tiles wide.</summary>
    public static float At(Vector2 place, float width, int seed = 0)
    {
        var at = (place / width) + new Vector2(seed * 17.3f, seed * 7.9f);
        return (Once(at) * 0.7f) + (Once((at * 2.1f) + new Vector2(5.2f, 1.7f)) * 0.3f);
    }

    /// <summary>0..1 for a whole number of places.</summary>
    public static float Hash(int x, int z)
    {
        var mix = (uint)((x * 374761393) + (z * 668265263));
        mix = (mix ^ (mix >> 13)) * 1274126177;
        return ((mix ^ (mix >> 16)) & 0xFFFFFF) / 16777215f;
    }

    private static float Once(Vector2 at)
    {
        var (x, z) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        var part = at - new Vector2(x, z);
        part = part * part * (new Vector2(3) - (2 * part));
        var near = float.Lerp(Hash(x, z), Hash(x + 1, z), part.X);
        var far = float.Lerp(Hash(x, z + 1), Hash(x + 1, z + 1), part.X);
        return (float.Lerp(near, far, part.Y) * 2) - 1;
    }
}
