namespace Spirefold;

/// <summary>Lets cars drive for one building again and again, at uneven times around a mean.</summary>
internal abstract class BuildingCarAction(CitySim sim, int coord) : KillableTimelineAction(sim.Timeline, coord)
{
    /// <summary>Nearly never: the building waits for better times.</summary>
    private const float FewestPerHour = 0.001f;

    private const float RetrySeconds = 1;
    private const float SecondsPerHour = 3600;

    private readonly List<int> partners = [];
    private int partnersVersion = -1;
    private bool isFirst = true;
    private bool isTapped;

    protected CitySim Sim => sim;

    protected ProtoBuilding Building { get; } = sim.FindBuilding(coord);

    protected abstract bool HasCars { get; }

    protected abstract float CarsPerHour { get; }

    /// <summary>How long the player waits for the first car of a new building.</summary>
    protected abstract float SecondsAfterTap { get; }

    /// <summary>With whom there is business. They stay the same until the city changes.</summary>
    protected List<int> Partners
    {
        get
        {
            if (partnersVersion != Sim.EconomyVersion)
            {
                partnersVersion = Sim.EconomyVersion;
                partners.Clear();
                partners.AddRange(FindPartners());
                partners.RemoveAll(p => !Sim.Roads.IsValidTarget(p));
            }

            return partners;
        }
    }

    /// <summary>A building that has nothing to do with cars never does anything.</summary>
    /// <param name="tapped">The player waits for the first car.</param>
    public void Begin(bool tapped)
    {
        isTapped = tapped;
        if (HasCars)
        {
            PlanNext();
        }
    }

    protected abstract IEnumerable<int> FindPartners();

    protected abstract void SendCar();

    protected override void Run()
    {
        if (!isFirst && !QuestHints.SuspendTraffic)
        {
            SendCar();
        }

        PlanNext();
    }

    protected override string DebugDetails() => Building.id;

    private void PlanNext()
    {
        var delay = RetrySeconds;
        if (CarsPerHour < FewestPerHour)
        {
            Sim.RaiseIsolated(Coord);
        }
        else if (isTapped)
        {
            (isTapped, isFirst) = (false, false);
            delay = SecondsAfterTap;
        }
        else
        {
            // The first one comes at any time: a city's cars don't leave together.
            delay = Sim.GetDelay(SecondsPerHour / CarsPerHour) * (isFirst ? Sim.Random() : 1);
            isFirst = false;
        }

        Timeline.Insert(delay, this);
    }
}
