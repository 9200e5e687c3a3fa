using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The one generator for whatever may differ from run to run. Its state can be kept and put back; main thread only.</summary>
public static class SharedRandom
{
    private const float FloatSteps = (1 << 24) - 1;

    /// <summary>Equal states are followed by equal numbers.</summary>
    public static RandomState State { get; set; } = RandomState.FromSeed(Environment.TickCount);

    public static void Seed(int seed) => State = RandomState.FromSeed(seed);

    /// <summary>From <paramref name="min"/> up to but without <paramref name="max"/>; an empty range gives its lower end.</summary>
    public static int Int(int min, int max) =>
        max <= min ? min : (int)(min + (long)(((ulong)Next() * (ulong)((long)max - min)) >> 32));

    /// <summary>Both ends can come up.</summary>
    public static float Float(float min = 0, float max = 1) => min + ((max - min) * ((Next() >> 8) / FloatSteps));

    private static uint Next()
    {
        State = State.Next();
        return State.D;
    }
}
