using CollectReason = TransactionSystem.CollectCityCurrency.CollectReason;

namespace Spirefold;

/// <summary>
/// The life of the shown city: its buildings send cars out, its heroes walk about, and what they earn comes to the player. It steps on
/// numbers alone; a <see cref="Stage"/> shows where everybody is once a frame.
/// </summary>
public sealed partial class CitySim
{
    private const float LongestStep = 1 / 15f;

    /// <summary>After a longer frame the city goes on where it was: nobody drives while the machine sleeps.</summary>
    private const float LongestFrame = 0.5f;

    /// <summary>So long the city has lived already when it is first seen.</summary>
    private const float TimeAhead = 30;

    private const float AheadInFrame = 2;

    /// <summary>Of a car that the player is to catch.</summary>
    private const float SlowPace = 0.05f;

    private const int DelayDraws = 16;

    // People go for a drive while fewer than one car is on so many tiles of road.
    private const int RoadsForCar = 3;
    private const int MostDrives = 6;
    private const float DriveSeconds = 1.5f;

    private readonly IProtoDatabase protoDB;
    private readonly ICityHost host;
    private readonly BuildModeModel plan;
    private readonly ProjectMonitoringSystem projects;
    private readonly RoutePlanner planner;
    private readonly CityEarnings earnings;
    private readonly LootDraw loot;

    // The same life each time, until a player takes part in it.
    private readonly Random random = new(3);
    private readonly Random driveRandom = new(5);
    private readonly List<int> driveTargets = [0];
    private readonly List<ICityAgent> agents = [];
    private readonly Stack<Car> parkedCars = [];
    private readonly Dictionary<int, BuildingCarAction[]> actions = [];
    private readonly Dictionary<int, ProtoCar?> carOfBuilding = [];
    private readonly Dictionary<ProtoCar, RouteStyle> styles = [];
    private readonly Dictionary<string, int> drawn = [];
    private float mostCars;
    private float ahead = TimeAhead;
    private bool isPaused;

    public CitySim(IProtoDatabase protoDB, ICityHost host, CitySystems city, RoutingSystem roads)
    {
        (this.protoDB, this.host, plan, projects) = (protoDB, host, city.BuildModeModel, city.ProjectMonitoringSystem);
        (Board, Economy, Roads) = (city.GameboardModel, city.CityEconomy, roads);
        Economy.Calculated += () => EconomyVersion++;
        Traffic = new TrafficSystem(roads);
        planner = new RoutePlanner(roads, random);
        earnings = new CityEarnings(protoDB, host, Board);
        loot = new LootDraw(protoDB, city.FeatureMonitoringSystem, random);
        OfferActions();
        GoForDrives();
    }

    /// <summary>A building that can't send its cars anywhere; with its tile, once a second.</summary>
    public event Action<int>? OnIsolated;

    /// <summary>Null while nobody looks.</summary>
    public ICityStage? Stage { get; set; }

    /// <summary>While false, cars that have earned something can't be tapped.</summary>
    public bool CarBlingEnabled { get; set; } = true;

    /// <summary>On the roads, moving trucks aside.</summary>
    public int TotalCars { get; private set; }

    /// <summary>The city is still being brought to life, and is not to be seen yet.</summary>
    public bool IsRunningAhead => ahead > 0;

    public IReadOnlyList<ICityAgent> Agents => agents;

    internal GameboardModel Board { get; }

    internal CityEconomy Economy { get; }

    /// <summary>Changes when the buildings that have to do with each other may be others.</summary>
    internal int EconomyVersion { get; private set; }

    /// <summary>What the buildings do again and again.</summary>
    internal Timeline Timeline { get; } = new();

    internal int MaxOutingDistance { get; private set; }

    internal RoutingSystem Roads { get; }

    internal TrafficSystem Traffic { get; }

    internal bool HasRoomForCar => TotalCars < mostCars;

    public void Update(float dt)
    {
        SpawnHeroes();
        TrySpawnTaxis();
        if (isPaused)
        {
            UpdateViews(dt);
            return;
        }

        if (ahead > 0)
        {
            var slice = Math.Min(ahead, AheadInFrame);
            Run(slice);
            ahead -= slice;
            return;
        }

        Run(Math.Min(dt, LongestFrame));
        UpdateViews(dt);
    }

    /// <summary>Everybody stands still while the player looks at one of them.</summary>
    public void Pause() => isPaused = true;

    public void Unpause() => isPaused = false;

    /// <summary>Lets the city live on for a while before it is seen again.</summary>
    public void Resume() => ahead = TimeAhead;

    /// <summary>What the streets earn from now on doesn't reach the purse, until each such call is taken back. What the player taps waits for that.</summary>
    public void SuspendTransactions() => earnings.Suspend();

    public void ResumeTransactions() => earnings.Resume();

    /// <summary>Lets a finished building send its cars.</summary>
    /// <param name="coord">Its origin.</param>
    /// <param name="tapped">The player has just placed it, and sees the first one at once.</param>
    public void Start(TileCoordinates coord, bool tapped)
    {
        Clear(coord);
        BuildingCarAction[] started = actions[coord.index] = [new OutingAction(this, coord.index), new SpecialVehicleAction(this, coord.index)];
        Array.ForEach(started, action => action.Begin(tapped));
        shouldTrySpawnTaxis = true;
    }

    /// <summary>The building has gone; those of its cars that are on the way come to their end.</summary>
    public void Clear(TileCoordinates coord)
    {
        carOfBuilding.Remove(coord.index);
        foreach (var action in actions.GetValueOrDefault(coord.index).EmptyIfNull())
        {
            action.Kill();
        }

        actions.Remove(coord.index);
    }

    /// <summary>Another city is shown. What was earned and not banked is lost.</summary>
    public void Reset()
    {
        foreach (var agent in agents)
        {
            Retire(agent);
        }

        agents.Clear();
        Traffic.Reset();
        Timeline.Reset();
        actions.Clear();
        carOfBuilding.Clear();
        earnings.Reset();
        ForgetHeroes();
        OfferActions();
        GoForDrives();
        (TotalCars, taxis) = (0, 0);
        ahead = TimeAhead;
    }

    public ICityAgent? FindAgentByHomeCoord(TileCoordinates coord) =>
        agents.Find(a => Board.GetOriginIndex(a.HomeCoord) == Board.GetOriginIndex(coord.index));

    /// <summary>Commits all that was earned so far. <see cref="GameboardModel.BankThenCommitAsync"/> does it for all that the player does.</summary>
    public void CollectAccumulatedGold() => earnings.Collect();

    /// <summary>Coins go to the purse at once. Project points wait at the building; those that a full project can't use don't come.</summary>
    /// <param name="tile">Of the building that has earned it.</param>
    /// <param name="blips">Shows it.</param>
    /// <param name="itemId">A currency, or something that is worth some.</param>
    /// <param name="amount">Of the item.</param>
    public void GrantCurrency(int tile, IBlipQueue? blips, string itemId, int amount)
    {
        if (!CanEarn)
        {
            return;
        }

        foreach (var (currencyId, worth) in Draw(itemId, amount))
        {
            if (PointCurrencies.Contains(currencyId))
            {
                if (!projects.IsFull(currencyId))
                {
                    earnings.AddAt(tile, currencyId, worth);
                }
            }
            else if (!earnings.AreSuspended)
            {
                earnings.Add(CollectReason.NORMAL, currencyId, worth);
                blips?.AddBlip(protoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId), worth);
            }
        }
    }

    /// <param name="reason">What the player has tapped.</param>
    /// <param name="itemId">A currency, or something that is worth some.</param>
    /// <param name="amount">Of the item.</param>
    /// <param name="callback">For each currency.</param>
    /// <param name="isShown">False when a <see cref="DooberWorker"/> counts it up, coin by coin.</param>
    public void GrantCurrency(CollectReason reason, string itemId, int amount, Action<ProtoCurrency, int>? callback = null, bool isShown = true)
    {
        foreach (var (currencyId, worth) in Draw(itemId, amount))
        {
            earnings.Add(reason, currencyId, worth, isShown);
            callback?.Invoke(protoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)!, worth);
        }
    }

    internal void AddAgent(ICityAgent agent)
    {
        agents.Add(agent);
        TotalCars += agent is Car { IsTaxi: false } ? 1 : 0;
        shouldTrySpawnTaxis = true;
    }

    /// <summary>Forgets an agent that is not among the others, or no longer.</summary>
    internal void Retire(ICityAgent agent)
    {
        agent.Kill();
        if (agent.View is { } view)
        {
            agent.View = null;
            view.Kill();
            Stage?.Return(view);
        }

        if (agent is Car car)
        {
            parkedCars.Push(car);
        }
    }

    /// <summary>Lets a car drive from one building to others, when there is a way.</summary>
    internal bool SendCar(VehiclePurpose purpose, int home, List<int> targets, RoutingType type, float pauseSeconds, ProtoCar? data)
    {
        var car = parkedCars.TryPop(out var parked) ? parked : new Car(this);
        if (data is not null && planner.PlanCar(car.Route, home, targets, type, pauseSeconds))
        {
            car.Begin(purpose, data);
            return true;
        }

        parkedCars.Push(car);
        return false;
    }

    /// <summary>The car that people of a building drive; always the same one.</summary>
    internal ProtoCar? GetCarData(int building)
    {
        if (!carOfBuilding.TryGetValue(building, out var car))
        {
            var carType = FindBuilding(building).CarType;
            carOfBuilding[building] = car = string.IsNullOrEmpty(carType)
                ? ProtoCar.GetRandomCar(protoDB, CarType.HOME, Board.GetRNG(building).Next())
                : protoDB.GetDataByTypeAndId<ProtoCar>(carType);
        }

        return car;
    }

    /// <summary>The tiles of a building, from any of them on: large ones have several, and not all of them lie at a road.</summary>
    internal IEnumerable<int> GatesOf(int building)
    {
        var footprint = Footprint.Of(FindBuilding(building), Board.Get(building)?.Rotation ?? 0);
        var gates = footprint.Width * footprint.Depth;
        var first = random.Next(gates);
        for (var i = 0; i < gates; i++)
        {
            var gate = (first + i) % gates;
            yield return building + TileCoordinates.Delta(gate / footprint.Depth, gate % footprint.Depth);
        }
    }

    internal ProtoBuilding FindBuilding(int tile) => ProtoBuilding.Find(protoDB, Board.Get(tile)?.Id)!;

    internal RouteStyle StyleOf(ProtoCar car)
    {
        if (!styles.TryGetValue(car, out var style))
        {
            styles[car] = style = new RouteStyle(FindShapes(car.RouteCurvesPath), car.Acceleration, car.MaxSpeed, Car.Lane, car.Length, IsOnFoot: false);
        }

        return style;
    }

    /// <summary>How much of a drop this visit brings, with what stands around the building.</summary>
    internal int DrawLoot(int building, ProtoCityLootDrop drop) =>
        loot.Round(Economy.GetModifier(building, drop.ItemId!)?.Evaluate(drop.Amount) ?? drop.Amount);

    internal void RaiseIsolated(int tile) => OnIsolated?.Invoke(tile);

    internal string GetCityScore() => host.LocalBlob.CityScore.Value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Some time around the mean: rarely far from it, and never twice as long.</summary>
    internal float GetDelay(float meanSeconds)
    {
        var sum = 0f;
        for (var i = 0; i < DelayDraws; i++)
        {
            sum += random.NextSingle();
        }

        return meanSeconds * 2 * sum / DelayDraws;
    }

    private static RouteShapesAsset FindShapes(string? path) => KvAssetManager.Load<RouteShapesAsset>(path ?? "") ?? new RouteShapesAsset();

    internal int Random(int range) => random.Next(range);

    /// <summary>From 0 to 1.</summary>
    internal float Random() => random.NextSingle();

    // What buys projects.
    private HashSet<string> PointCurrencies => field ??= [.. protoDB.EnumerateDataByType<ProtoProjectSchedule>().Select(static s => s.Currency ?? "")];

    // Neither in the time that nobody has seen, nor in the city of another player.
    private bool CanEarn => ahead <= 0 && !Board.Visiting;

    private void Run(float seconds)
    {
        while (seconds > 0)
        {
            var step = Math.Min(seconds, LongestStep);
            seconds -= step;
            Step(step);
        }
    }

    private void Step(float dt)
    {
        ReadSettings();
        Timeline.Update(dt);
        var wanted = QuestHints.WantedCar?.Model;
        for (var i = agents.Count - 1; i >= 0; i--)
        {
            var agent = agents[i];
            if (agent.UpdatePosition)
            {
                agent.Update(agent == wanted ? dt * SlowPace : dt);
            }

            if (agent.Done)
            {
                agents.RemoveAt(i);
                TotalCars -= agent is Car { IsTaxi: false } ? 1 : 0;
                Retire(agent);
            }
        }

        Traffic.Update(dt);
        earnings.Update(dt);
    }

    /// <summary>A small place has little business, but no street is deserted.</summary>
    private void GoForDrives()
    {
        ArriveTarget.Schedule(Timeline, GoForDrives, DriveSeconds);
        if (TotalCars >= Math.Min(Board.Roads.Count / RoadsForCar, MostDrives) || Board.Buildings.Count == 0 || QuestHints.SuspendTraffic)
        {
            return;
        }

        var home = Board.Buildings.ElementAt(driveRandom.Next(Board.Buildings.Count));
        driveTargets[0] = Board.Buildings.ElementAt(driveRandom.Next(Board.Buildings.Count));
        if (home != driveTargets[0] && FindBuilding(home).Home)
        {
            SendCar(VehiclePurpose.DRIVE, home, driveTargets, RoutingType.ENTER, 0, GetCarData(home));
        }
    }

    private void ReadSettings()
    {
        MaxOutingDistance = protoDB.GetSetting(Settings.MaxOutingDistance);
        float carsPerBuilding = protoDB.GetSetting(Settings.MaxCarBuildingCoefficient);
        mostCars = Math.Min((int)protoDB.GetSetting(Settings.MaxCars), carsPerBuilding * Board.GetBuildingCount());
    }

    private void UpdateViews(float dt)
    {
        if (Stage is not { } stage)
        {
            return;
        }

        foreach (var agent in agents)
        {
            agent.View ??= stage.Show(agent);
            agent.View?.UpdateView(dt);
        }
    }

    private Dictionary<string, int> Draw(string itemId, int amount)
    {
        drawn.Clear();
        loot.Expand(itemId, amount, drawn);
        return drawn;
    }
}
