/*
 * Computes each number as the round's start plus a step count times a prime, modulo the maximum,
 * so no list of used numbers is kept. NextInt advances the instance's state, while PeekInt runs
 * the same LCG on copies. The seed must not be negative, as it picks the first prime by index.
 */
using System.Collections.Concurrent;

namespace Spirefold;

/// <summary>
/// Gives every number below its maximum once before any comes again. Steps of a prime that does not divide the maximum
/// reach them all; each new round starts one further on, with another prime.
/// </summary>
public sealed class FullCycle
{
    public const int DefaultDist = 1;

    /// <summary>
    /// Shared by all instances, so the lists in it must not be changed.
    /// </summary>
    private static readonly ConcurrentDictionary<int, List<int>> PrimeCache = [];

    private int current;
    private int useCount;
    private int currentPrime;

    public FullCycle(int seed, int maxValue, int useCount)
    {
        MaxValue = maxValue;
        Seed = seed;
        this.useCount = useCount;
        var primes = GetPrimes(maxValue);
        currentPrime = primes[seed % primes.Count];
        current = seed % maxValue;
    }

    public int Seed { get; }

    public int UseCount => useCount;

    public int MaxValue { get; set; }

    public int NextInt(int dist = DefaultDist) => LCG(dist, ref current, ref useCount, ref currentPrime);

    /// <summary>What <see cref="NextInt"/> would give.</summary>
    public int PeekInt(int dist = DefaultDist)
    {
        var (atCurrent, atCount, atPrime) = (current, useCount, currentPrime);
        return LCG(dist, ref atCurrent, ref atCount, ref atPrime);
    }

    internal static List<int> GetPrimes(int number)
    {
        if (PrimeCache.TryGetValue(number, out var known))
        {
            return known;
        }

        // Only the middle third is searched: for 10 that is 4 to 7, where 5 drops out as a divisor
        // and 7 remains. For 6 nothing remains and it throws.
        var first = (number / 3) + 1;
        var last = number - (number / 3);
        var primes = Enumerable.Range(first, Math.Max(0, last - first + 1)).Where(p => IsPrime(p) && number % p != 0).ToList();
        return primes.Count == 0
            ? throw new InvalidOperationException($"No primes found in FullCycle for {number}")
            : PrimeCache[number] = primes;
    }

    private static bool IsPrime(int number)
    {
        // The number 1 passes as prime, but GetPrimes drops it, since it divides everything.
        for (var i = 2; i < (int)(Math.Sqrt(number) + 1.0); i++)
        {
            if (number % i == 0)
            {
                return false;
            }
        }

        return true;
    }

    private int LCG(int dist, ref int at, ref int count, ref int prime)
    {
        count += dist;
        // Counts 1 to MaxValue make one round; with 100, a count of 101 starts the next at 1.
        if (count > MaxValue)
        {
            at = (at + (count / MaxValue)) % MaxValue;
            count %= MaxValue;
            var primes = GetPrimes(MaxValue);
            prime = primes[at % primes.Count];
        }

        return unchecked(at + (count * prime)) % MaxValue;
    }
}
