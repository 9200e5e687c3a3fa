namespace Spirefold;

public static class NumberExtensions
{
    /// <summary>
    /// Scales and keeps the two leading digits, so that prices and rewards read well: 1234 becomes 1200. The game server
    /// repeats it step by step, single precision included.
    /// </summary>
    public static int PrettyScale(this int value, float scale)
    {
        var scaled = value * scale;
        var exponent = unchecked((int)Math.Log10(scaled) - 1);
        var power = Math.Pow(10, exponent);
        var digits = (int)(scaled / power);
        return (int)(power * digits);
    }
}
