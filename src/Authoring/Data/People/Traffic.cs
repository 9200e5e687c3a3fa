using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>What drives through the city. Distances are in tiles, times in seconds.</summary>
internal static class Traffic
{
    /// <summary>Half of the broadest car, and the air that it needs beside another one.</summary>
    private const float Radius = 0.085f;

    /// <summary>Cars of the people; each home has one of them.</summary>
    private static readonly string[] Private = ["CarHatchback", "CarSaloon", "CarEstate", "CarSport", "CarPickup", "CarVan"];

    /// <summary>Cars that have something to do, with the lengths of their models.</summary>
    private static readonly (string Id, float Length)[] Working =
    [
        ("CarTaxi", 0.24f),
        ("CarIce", 0.25f),
        ("CarMail", 0.25f),
        ("CarAmbulance", 0.25f),
        ("CarEngineer", 0.25f),
        ("CarWaterWorks", 0.39f),
        ("CarLorry", 0.39f),
        ("CarSchoolBus", 0.41f),
        ("CarBookBus", 0.41f),
        ("CarPolice", 0.24f),
        ("CarFireEngine", 0.36f),
        ("CarMovingTruckCompact", 0.31f),
        ("CarMovingTruck", 0.38f),
        ("CarMovingTruckOversized", 0.47f),
    ];

    public static IEnumerable<ProtoData> All =>
    [
        .. Private.Select(static id => Make(id, CarType.HOME, 0.25f)),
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
            Radius = Radius,
            Length = length * VehicleModels.Scale,
            Acceleration = 1.2f,
            MaxSpeed = 1.1f - length,
            TapSound = "CarTapHop",
            DepartIcon = $"icon_{id}",
            ArriveIcon = $"icon_{id}",
        };
    }
}
