namespace Spirefold;

/// <summary>The random numbers of the shown city. Every tile draws from them, so that its building looks the same each time it is made.</summary>
internal sealed class CityRandomTable
{
    private const int Length = 1 << 16;

    // For previews beside the board.
    private static readonly int[] Fixed = Draw(new Random(3), new int[5]);

    private readonly int[] numbers = new int[Length];

    public static GameboardRandom StartFixed() => new(0, Fixed);

    public void Fill(CityData city) => Draw(city.GetRNG(), numbers);

    public GameboardRandom Start(int seed) => new(seed, numbers);

    private static int[] Draw(Random random, int[] numbers)
    {
        for (var i = 0; i < numbers.Length; i++)
        {
            numbers[i] = random.Next();
        }

        return numbers;
    }
}
