using Quarn.RandomNumberGeneration;

namespace Spirefold;

/// <summary>
/// What is drawn by chance, by a seed: all who visit the same host on the same day must find the same game with the same currencies,
/// on every device and in every version.
/// </summary>
public sealed partial class MinigamePachinko
{
    private const int Positive = 0x7fffffff;
    private const int SeedOffset = 4;

    private static readonly string[] minigameIds = ["PachinkoVisit", "BasketballVisit"];

    private static IReadOnlyList<string> CurrencyOrder => MinigamePachinkoSimulation.CurrencyOrder;

    /// <param name="salt">The day, as <see cref="MinigameRollOver.GetMinigameSalt"/> counts it.</param>
    /// <param name="host">Whose city it is in.</param>
    public static int GetSeed(int salt, long host) => unchecked(salt + (int)host) & Positive;

    /// <summary>The game that a host offers.</summary>
    public static string GetMinigameForPlayer(int seed) => minigameIds[Draw(GetRNG(seed), minigameIds.Length)];

    /// <summary>The two currencies that its bumpers pay. They always differ.</summary>
    public static string[] GetCurrenciesForPlayer(int seed)
    {
        var random = GetRNG(seed);

        // The first one chose the game.
        random.NextValue();
        var first = Draw(random, CurrencyOrder.Count);
        var second = Draw(random, CurrencyOrder.Count);
        return [CurrencyOrder[first], CurrencyOrder[second == first ? (second + 1) % CurrencyOrder.Count : second]];
    }

    /// <summary>The same for this player: a game that he has begun there goes on with what it paid on that day.</summary>
    public static string[] GetCurrencies(PlayerBlob player, string minigameId, long host)
    {
        var record = player.Minigames.GetValueOrDefault(minigameId);
        var isBegun = record?.GetValueOrDefault(UsedBallsKey)?.Value > 0 && player.Cities.Values.Any(city => city.MinigameHosts.GetValueOrDefault(minigameId) == host);
        return GetCurrenciesForPlayer(GetSeed(isBegun ? record!.GetValueOrDefault(SaltKey)?.Value ?? 0 : MinigameRollOver.GetMinigameSalt(), host));
    }

    private static Xorshift1024Star GetRNG(int seed) => new(unchecked((uint)(seed + SeedOffset)));

    /// <summary>From the upper bits: the lower ones of neighbouring seeds are alike.</summary>
    private static int Draw(IRandomNumberGenerator random, int count) => (int)(random.NextValue() >> 33) % count;
}
