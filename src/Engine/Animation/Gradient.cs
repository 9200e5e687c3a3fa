/*
 * Mixes a colour from two separate rows of keys, one for colour and one for alpha. The constructor
 * copies and sorts both rows, and the searches in ColorAt and AlphaAt rely on that order. Evaluate
 * joins their two results.
 */
namespace Spirefold.Engine;

public readonly record struct ColorKey(float Time, Color Color);

public readonly record struct AlphaKey(float Time, float Alpha);

/// <summary>Colour over 0..1. Colour and alpha have keys of their own; without any the gradient is solid white.</summary>
public sealed class Gradient
{
    private readonly ColorKey[] colorKeys;
    private readonly AlphaKey[] alphaKeys;

    public Gradient(ReadOnlySpan<ColorKey> colorKeys, ReadOnlySpan<AlphaKey> alphaKeys = default)
    {
        this.colorKeys = colorKeys.ToArray();
        this.alphaKeys = alphaKeys.ToArray();
        Array.Sort(this.colorKeys, static (a, b) => a.Time.CompareTo(b.Time));
        Array.Sort(this.alphaKeys, static (a, b) => a.Time.CompareTo(b.Time));
    }

    public ReadOnlySpan<ColorKey> ColorKeys => colorKeys;

    public ReadOnlySpan<AlphaKey> AlphaKeys => alphaKeys;

    /// <summary>Evenly spaced colours, with their alphas.</summary>
    public static Gradient Of(params ReadOnlySpan<Color> colors)
    {
        var colorKeys = new ColorKey[colors.Length];
        var alphaKeys = new AlphaKey[colors.Length];
        for (var i = 0; i < colors.Length; i++)
        {
            // Three colours land at 0, 0.5 and 1. A single one is put at 0, as the division would
            // be 0 by 0.
            var time = colors.Length == 1 ? 0 : i / (colors.Length - 1f);
            colorKeys[i] = new ColorKey(time, colors[i]);
            alphaKeys[i] = new AlphaKey(time, colors[i].A);
        }

        return new Gradient(colorKeys, alphaKeys);
    }

    /// <summary>
    /// The alpha inside a colour key does not count here; Of therefore makes alpha keys from it.
    /// </summary>
    public Color Evaluate(float time) => ColorAt(time).WithAlpha(AlphaAt(time));

    private Color ColorAt(float time)
    {
        var next = 0;
        while (next < colorKeys.Length && colorKeys[next].Time <= time)
        {
            next++;
        }

        // No key on one side: before the first key its colour holds, and from the last key on, the
        // last one's.
        if (next == 0 || next == colorKeys.Length)
        {
            return colorKeys.Length == 0 ? Color.White : colorKeys[Math.Max(next - 1, 0)].Color;
        }

        // Here a.Time <= time < b.Time, so the divisor is above 0 even where keys share a time.
        var (a, b) = (colorKeys[next - 1], colorKeys[next]);
        return Color.Lerp(a.Color, b.Color, (time - a.Time) / (b.Time - a.Time));
    }

    private float AlphaAt(float time)
    {
        // Finds the first key later than the time. With alpha 1 at 0 and alpha 0 at 1, a time of
        // 0.25 stops at the second key and gives 0.75.
        var next = 0;
        while (next < alphaKeys.Length && alphaKeys[next].Time <= time)
        {
            next++;
        }

        if (next == 0 || next == alphaKeys.Length)
        {
            return alphaKeys.Length == 0 ? 1 : alphaKeys[Math.Max(next - 1, 0)].Alpha;
        }

        var (a, b) = (alphaKeys[next - 1], alphaKeys[next]);
        return float.Lerp(a.Alpha, b.Alpha, (time - a.Time) / (b.Time - a.Time));
    }
}
