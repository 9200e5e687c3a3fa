namespace Quarn.RandomNumberGeneration;

/// <summary>Chance for game rules: the device and the game server draw the same numbers from the same seed.</summary>
public sealed class Xorshift1024Star : IRandomNumberGenerator
{
    private const ulong Multiplier = 1181783497276652981;

    private readonly ulong[] s = new ulong[16];
    private int p;

    public Xorshift1024Star(ulong seed)
    {
        for (var i = 0; i < s.Length; i++)
        {
            s[i] = seed + ((ulong)(i + 1) * Multiplier);
        }
    }

    public ulong NextValue()
    {
        var s0 = s[p];
        p = (p + 1) & 15;
        var s1 = s[p];
        s1 ^= s1 << 31;
        s[p] = s1 ^ s0 ^ (s1 >> 11) ^ (s0 >> 30);
        return s[p] * Multiplier;
    }
}
