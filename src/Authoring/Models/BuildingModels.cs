namespace Spirefold.Authoring.Models;

/// <summary>Every building that a city can hold.</summary>
internal static class BuildingModels
{
    public static IReadOnlyList<BuildingFamily> Families { get; } =
    [
        BasicHomes.Family,
    ];
}
