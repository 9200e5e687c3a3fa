namespace Spirefold.Authoring.Models;

/// <summary>Every building that a city can hold.</summary>
internal static class BuildingModels
{
    public static IReadOnlyList<BuildingFamily> Families { get; } =
    [
        BasicHomes.Family,
        MediterraneanHomes.Family,
        ModernHomes.Family,
        TimberHomes.Family,
        Shops.Family,
        FoodShops.Family,
        MusicShops.Family,
        OutdoorShops.Family,
        Offices.Family,
        BrickOffices.Family,
        LabOffices.Family,
        Factories.Family,
        FoodFactories.Family,
        RocketFactories.Family,
        Parks.Family,
        .. Parks.Ornaments,
        .. CivicBuildings.All,
        .. Landmarks.All,
    ];
}
