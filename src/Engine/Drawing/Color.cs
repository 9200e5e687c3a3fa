using System.Globalization;
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A colour as a designer writes it: display values (not linear light), 0..1, alpha not multiplied in.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);

    public static Color Black => new(0, 0, 0);

    public static Color Clear => new(0, 0, 0, 0);

    /// <summary>From 0xRRGGBB.</summary>
    public static Color Rgb(uint value, float alpha = 1) =>
        new(((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f, alpha);

    /// <summary>"#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA", or a colour name of the web, whatever its case.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (text is null)
        {
            return false;
        }

        if (text.StartsWith('#'))
        {
            return TryParseHex(text.AsSpan(1), out color);
        }

        var named = System.Drawing.Color.FromName(text);
        if (!named.IsKnownColor || named.IsSystemColor)
        {
            return false;
        }

        color = new Color32(named.R, named.G, named.B, named.A);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    /// <summary>The blend factor is clamped to 0..1.</summary>
    public static Color Lerp(Color a, Color b, float t) => Vector4.Lerp(a, b, Math.Clamp(t, 0, 1));

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static implicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static Color operator *(Color a, Color b) => (Vector4)a * (Vector4)b;

    public static Color operator *(Color a, float factor) => (Vector4)a * factor;

    private static bool TryParseHex(ReadOnlySpan<char> digits, out Color color)
    {
        color = White;
        if (digits.Length is not (3 or 4 or 6 or 8))
        {
            return false;
        }

        var width = digits.Length > 4 ? 2 : 1;
        Span<byte> channels = [0, 0, 0, 255];
        for (var i = 0; i < digits.Length / width; i++)
        {
            if (!byte.TryParse(digits.Slice(i * width, width), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            {
                return false;
            }

            channels[i] = width == 2 ? value : (byte)(value * 17);
        }

        color = new Color32(channels[0], channels[1], channels[2], channels[3]);
        return true;
    }
}
