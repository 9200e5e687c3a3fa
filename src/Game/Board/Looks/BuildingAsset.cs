using Spirefold.Engine;

namespace Spirefold;

/// <summary>The looks that a building can have. Game data names it by its path.</summary>
public sealed class BuildingAsset : DataAsset
{
    private const string FirstHome = "BuildingHomeBasic_1";

    // The first two houses that the player merges look as the lesson shows them.
    private static readonly TileCoordinates FtueHouseLeft = new(-5, 2);
    private static readonly TileCoordinates FtueHouseRight = new(-3, 0);

    [Authored]
    public BuildingVariation[] Variations { get; set; } = [];

    /// <summary>Never null; a path without an asset has no looks.</summary>
    public static BuildingAsset GetBuildingAsset(string? path) => LookAssets<BuildingAsset>.Get(path);

    public BuildingVariation Find(GameboardRandom random) => Variations.Length == 0 ? default : Variations[random.Next(Variations.Length)];

    /// <summary>For a tile of the board.</summary>
    public BuildingVariation Find(GameboardRandom random, TileCoordinates coord) => this switch
    {
        { Name: FirstHome, Variations.Length: > 1 } when coord == FtueHouseLeft => Variations[0],
        { Name: FirstHome, Variations.Length: > 1 } when coord == FtueHouseRight => Variations[1],
        _ => Find(random),
    };
}
