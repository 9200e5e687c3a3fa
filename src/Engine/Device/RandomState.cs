namespace Spirefold.Engine;

public readonly record struct RandomState(uint A, uint B, uint C, uint D)
{
    public static RandomState FromSeed(int seed)
    {
        // The classic multiplier spreads even neighbouring seeds, and never gives four zeros.
        var a = unchecked((uint)seed);
        var b = unchecked((a * 1812433253) + 1);
        var c = unchecked((b * 1812433253) + 1);
        return new RandomState(a, b, c, unchecked((c * 1812433253) + 1));
    }

    /// <summary>Its last part is the next random number. Xorshift.</summary>
    public RandomState Next()
    {
        var mixed = A ^ (A << 11);
        return new RandomState(B, C, D, mixed ^ (mixed >> 8) ^ D ^ (D >> 19));
    }
}
