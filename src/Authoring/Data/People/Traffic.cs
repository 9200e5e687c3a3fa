using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>What drives through the city. Distances are in tiles, times in seconds.</summary>
internal static class Traffic
{

    /// <summary>Cars of the people; each home has one of them.</summary>
    private static readonly string[] Private = ["CarHatchback", "CarSaloon", "CarEstate", "CarSport", "CarPickup", "CarVan"];

    /// <summary>Cars that have something to do.</summary>
    private static readonly (string Id, float Length)[] Working =
    [
        ("CarTaxi", 0.24f),
        ("CarIce", 0.26f),
        ("CarMail", 0.26f),
        ("CarAmbulance", 0.26f),
        ("CarEngineer", 0.26f),
        ("CarWaterWorks", 0.36f),
        ("CarLorry", 0.36f),
        ("CarSchoolBus", 0.4f),
        ("CarBookBus", 0.4f),
        ("CarPolice", 0.25f),
        ("CarFireEngine", 0.38f),
        ("CarMovingTruckCompact", 0.3f),
        ("CarMovingTruck", 0.36f),
        ("CarMovingTruckOversized", 0.44f),
    ];

    public static IEnumerable<ProtoData> All =>
    [
        .. Private.Select(static id => Make(id, CarType.HOME, 0.23f)),
        .. Working.Select(static c => Make(c.Id, CarType.SPECIAL, c.Length)),
    ];

    private static ProtoCar Make(string id, CarType type, float length)
    {
        if (!VehicleModels.All.ContainsKey(id))
        {
            throw new InvalidDataException($"{id} has no model.");
        }

        return new()
        {
            id = id,
            Type = type,
            Prefab = id,
            RouteCurvesPath = Turns.OfCars,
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
