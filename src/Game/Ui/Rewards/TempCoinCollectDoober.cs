namespace Spirefold;

/// <summary>Spreads an amount of coins over the steps of a shower: few at first, most in the middle, few at the end.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class TempCoinCollectDoober
{
    private const float Generosity = 1.2f;

    public static int[] GetNumDoobersPerSpawnForDooberAmount(int amount)
    {
        if (amount < 4)
        {
            return [.. Enumerable.Repeat(1, amount)];
        }

        var steps = new int[(int)(2 * MathF.Sqrt(amount)) + (amount / 20)];
        var middle = steps.Length / 2f;
        var bend = amount / ((middle * middle * steps.Length) - (middle * middle * middle / 3));
        var rest = 0f;
        for (var i = 0; i < steps.Length; i++)
        {
            var x = i + 0.5f - middle;
            var wanted = ((middle * middle * bend) - (bend * x * x)) * Generosity;
            if (wanted <= 1)
            {
                steps[i] = 1;
                continue;
            }

            steps[i] = (int)wanted;
            rest += wanted - steps[i];
            if (rest >= 1)
            {
                steps[i]++;
                rest--;
            }
        }

        return steps;
    }
}
