namespace Quarn.RandomNumberGeneration;

public static class RandomNumberGeneratorExtensions
{
    /// <summary>Uniform in min..max - 1. Where there is only one choice, nothing is drawn.</summary>
    public static int Range(this IRandomNumberGenerator randomNumberGenerator, int min, int max)
    {
        if (unchecked(min + 1) >= max)
        {
            return min;
        }

        var count = (ulong)unchecked(max - min);
        var bucket = ulong.MaxValue / count;
        ulong value;
        do
        {
            value = randomNumberGenerator.NextValue();
        }
        while (value >= bucket * count);

        return unchecked(min + (int)(value / (bucket + 1)));
    }
}
