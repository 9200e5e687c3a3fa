namespace Spirefold.Authoring;

/// <summary>What grows on wild land, from open meadows to the deep woods.</summary>
internal enum Growing
{
    Grass,
    Meadow,
    Flowers,
    Bushes,
    Birches,
    Blossom,
    Grove,
    Flock,
    Woods,
    MixedWoods,
    Firs,
}
