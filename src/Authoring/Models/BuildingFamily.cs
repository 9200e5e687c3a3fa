using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Buildings that grow out of each other, or a single one.</summary>
/// <param name="Name">As in the ids of the buildings, between "Building" and the level.</param>
/// <param name="Zone">FROSTING for all that stands in no zone.</param>
/// <param name="Levels">What stands on the lot, from the first level up.</param>
internal sealed record BuildingFamily(string Name, ZoneType Zone, params Action<Lot>[] Levels)
{
    /// <summary>Of one level.</summary>
    public const int MostLooks = 16;

    private const int VillageLevels = 2;

    public int TilesWide { get; init; } = 1;

    public int TilesDeep { get; init; } = 1;

    /// <summary>Whether the level ends the id, as in "BuildingPark_1".</summary>
    public bool IsNumbered { get; init; } = true;

    /// <summary>Families of a zone with the same number share their palettes.</summary>
    public int SubType { get; init; }

    /// <summary>Common enough to stand side by side: such levels have a second look, mirrored and with another garden.</summary>
    public int CommonLevels { get; init; } = 4;

    /// <summary>A city is full of its first houses.</summary>
    public int FirstLooks { get; init; } = 2;

    /// <summary>And, in the end, of what can't grow any further.</summary>
    public int LastLooks { get; init; } = 1;

    /// <summary>Of the levels between those that fill whole towns and the last one.</summary>
    public int GrownLooks { get; init; } = 1;

    /// <summary>How high the lot lies above the grass around it.</summary>
    public float Rise { get; init; } = 0.02f;

    /// <summary>Such a family has one level, and one look.</summary>
    public IReadOnlyList<MovingPart> Moving { get; init; } = [];

    /// <summary>How many looks a city can mix.</summary>
    public int VariationsOf(int level) => level == 1 ? FirstLooks : level == Levels.Length ? LastLooks : level <= CommonLevels ? 2 : GrownLooks;

    public string IdOf(int level) => IsNumbered ? $"Building{Name}_{level}" : $"Building{Name}";

    /// <summary>The front looks towards +z, as a building stands that is not turned.</summary>
    /// <param name="level">From 1.</param>
    public Mesh Model(int level, int variation = 0)
    {
        var lot = new Lot((level * MostLooks) + variation, TilesWide, TilesDeep, Rise);
        Levels[level - 1](lot);
        return new MeshKit().Turned(180).Add(lot.Kit, IsQuiet(level) ? Tone.Quiet : null).ToMesh(NameOf(level, variation));
    }

    // Between the houses of a village and the tower at the end: where all shout, no tower is heard.
    private bool IsQuiet(int level) => level > VillageLevels && level < Levels.Length;

    public string NameOf(int level, int variation) => $"{Name}_{level}{(char)('a' + variation)}";
}
