using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoCar : ProtoData
{
    [ProtoMember(1)] public CarType Type { get; set; }
    [ProtoMember(2)] public string? Prefab { get; set; }
    [ProtoMember(3)] public string? RouteCurvesPath { get; set; }
    [ProtoMember(6)] public float Radius { get; set; }
    [ProtoMember(7)] public float Length { get; set; }
    [ProtoMember(8)] public float Acceleration { get; set; }
    [ProtoMember(9)] public float MaxSpeed { get; set; }
    [ProtoMember(10)] public string? TapSound { get; set; }
    [ProtoMember(11)] public string? DepartIcon { get; set; }
    [ProtoMember(12)] public string? ArriveIcon { get; set; }

    /// <summary>The same one for the same variation, as long as the order of the game data stays.</summary>
    public static ProtoCar? GetRandomCar(IProtoDatabaseFixupMapper database, CarType type, int variation) =>
        database.GetDataByType<ProtoCar>().Values.PickVariation(c => c.Type == type, variation);
}
