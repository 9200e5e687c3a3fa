namespace Spirefold;

/// <summary>A building as the economy sees it: whom its roads reach, and whose effects reach it.</summary>
internal sealed class EconomySite
{
    public int Origin { get; private set; }

    public ProtoBuilding Building { get; private set; } = null!;

    public Footprint Footprint { get; private set; }

    public List<RoadNetwork> Networks { get; } = [];

    /// <summary>Buildings whose effect reaches this one.</summary>
    public List<EconomySite> Sources { get; } = [];

    /// <summary>Buildings that its own effect reaches.</summary>
    public List<EconomySite> Targets { get; } = [];

    public float? VisitsPerHour { get; set; }

    /// <summary>How its effect on visits is itself affected. Not known until it is asked for.</summary>
    public CityEconomy.CombinedEconomyModifier? SendModifier { get; set; }

    public bool IsIsolated => Networks.Count == 0;

    public void Reset(int origin, ProtoBuilding building, int rotation)
    {
        Origin = origin;
        Building = building;
        Footprint = Footprint.Of(building, rotation);
        Networks.Clear();
        Sources.Clear();
        Targets.Clear();
        VisitsPerHour = null;
        SendModifier = null;
    }

    public bool SharesNetwork(EconomySite other)
    {
        foreach (var network in Networks)
        {
            if (other.Networks.Contains(network))
            {
                return true;
            }
        }

        return false;
    }
}
