using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>What drives through the city. Distances are in tiles, times in seconds.</summary>
internal static class Traffic
{
    private const string Curves = "RouteShapesCar";

    /// <summary>Cars of the people; each home has one of them.</summary>
    private static readonly string[] Private = ["CarHatchback", "CarSaloon", "CarEstate", "CarSport", "CarPickup", "CarVan"];

    /// <summary>Cars that have something to do, and the models that they look like.</summary>
    private static readonly (string Id, string Model, float Length)[] Working =
    [
        ("CarTaxi", "CarTaxi", 0.24f),
        ("CarIce", "CarIce", 0.26f),
        ("CarMail", "CarVan", 0.26f),
        ("CarAmbulance", "CarVan", 0.26f),
        ("CarEngineer", "CarPickup", 0.26f),
        ("CarWaterWorks", "CarLorry", 0.36f),
        ("CarLorry", "CarLorry", 0.36f),
        ("CarSchoolBus", "CarBus", 0.4f),
        ("CarBookBus", "CarBus", 0.4f),
        ("CarPolice", "CarPolice", 0.25f),
        ("CarFireEngine", "CarFireEngine", 0.38f),
        ("CarMovingTruckCompact", "CarMovingTruckCompact", 0.3f),
        ("CarMovingTruck", "CarMovingTruck", 0.36f),
        ("CarMovingTruckOversized", "CarMovingTruckOversized", 0.44f),
    ];

    public static IEnumerable<ProtoData> All =>
    [
        .. Private.Select(static id => Make(id, id, CarType.HOME, 0.23f)),
        .. Working.Select(static c => Make(c.Id, c.Model, CarType.SPECIAL, c.Length)),
    ];

    private static ProtoCar Make(string id, string model, CarType type, float length)
    {
        if (!VehicleModels.All.ContainsKey(model))
        {
            throw new InvalidDataException($"{id} has no model {model}.");
        }

        return new()
        {
            id = id,
            Type = type,
            Prefab = model,
            RouteCurvesPath = Curves,
            Radius = 0.08f,
            Length = length,
            Acceleration = 1.6f,
            MaxSpeed = 1.5f - length,
            TapSound = "CarTapHop",
            DepartIcon = $"icon_{id}",
            ArriveIcon = $"icon_{id}",
        };
    }
}
