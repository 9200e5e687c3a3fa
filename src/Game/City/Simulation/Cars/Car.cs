using System.Numerics;
using Spirefold.Engine;
using CollectReason = TransactionSystem.CollectCityCurrency.CollectReason;

namespace Spirefold;

/// <summary>
/// A car on an errand: from its home to one or more buildings, and back. What it brings counts when it arrives. The simulation uses the
/// same few cars again and again.
/// </summary>
public sealed class Car(CitySim sim) : ICityAgent, ITrafficEntity
{
    /// <summary>From the middle of the road to that of the lane.</summary>
    public const float Lane = 0.1f;

    // Rewards rise a little before the car stands.
    private const float LeadTime = 0.25f;
    private const float PatienceOfDelivery = 10;
    private const float Patience = 3;

    // A moving truck that the player taps flashes, and goes softly when it is empty.
    private const float ReactSeconds = 0.3f;
    private const float FadeSeconds = 0.4f;

    private static readonly int[] TapLuck = [1, 5, 20];

    private readonly RouteEvaluator evaluator = new();

    /// <summary>Those after the first few are left from earlier errands.</summary>
    private readonly List<GrantPayload> payloads = [];

    private int payloadCount;
    private VehiclePurpose purpose;
    private float turnTime;
    private bool hasTurned;
    private bool earnsOnWayBack;
    private int fades;
    private bool hasTappedTaxi;

    public ProtoCar Data { get; private set; } = null!;

    /// <summary>Filled by those who send the car out, before <see cref="Begin"/>.</summary>
    public Route Route { get; } = new();

    public HashSet<int> TileMask { get; } = [];

    public Timeline Timeline { get; } = new();

    public int HomeCoord => Route.Tiles[0].index;

    public string? PrefabPath => Data.Prefab;

    public ICityAgentView? View { get; set; }

    public string State => Enum.GetName(CurrentState)!;

    public float MaxSpeed => Data.MaxSpeed;

    public bool UpdatePosition => true;

    /// <summary>One that the player is to catch doesn't make way.</summary>
    public bool IsFaded => fades > 0 && QuestHints.WantedCar?.Model != this;

    public bool Done => hasTappedTaxi ? !Timeline.HasEvents() : evaluator.Done;

    /// <summary>A moving truck: the player can let out whoever came with it.</summary>
    public bool IsTaxi => purpose == VehiclePurpose.TAXI;

    private CarState CurrentState
    {
        get;
        set
        {
            field = value;
            View?.SetState(State);
        }
    }

    /// <summary>Stands in its home from now on, and waits for a free way.</summary>
    public void Begin(VehiclePurpose newPurpose, ProtoCar data)
    {
        (purpose, Data, fades, payloadCount, hasTappedTaxi) = (newPurpose, data, 0, 0, false);
        TileMask.Clear();
        foreach (var tile in Route.Tiles)
        {
            TileMask.Add(tile.index);
        }

        evaluator.Initialize(Route, sim.StyleOf(data), sim.Roads);
        var isDelivery = purpose == VehiclePurpose.SPECIAL_DELIVERY;
        sim.Traffic.Add(
            isDelivery ? TrafficPriority.NORMAL : TrafficPriority.LOW, isDelivery ? PatienceOfDelivery : Patience, this, data.Length, data.Radius);
    }

    public bool ShouldDelaySpawn() => !sim.HasRoomForCar;

    public bool ShouldCull() => !IsTaxi;

    public void Spawn()
    {
        Load();
        sim.AddAgent(this);
    }

    /// <summary>The errand is done in no time, and nobody sees it.</summary>
    public void Cull()
    {
        Load();
        foreach (var payload in payloads.Take(payloadCount))
        {
            payload.IsSilent = true;
        }

        Timeline.Finish();
        sim.Retire(this);
    }

    public void Collide(float time, TrafficCapsuleChain other, bool isColliding) => FadeTraffic.Schedule(Timeline, this, other, isColliding, time);

    public void Fade(bool shouldFade) => fades += shouldFade ? 1 : -1;

    public void Reset() => evaluator.Restart();

    public void Update(float dt)
    {
        Timeline.Update(dt);
        if (hasTappedTaxi)
        {
            return;
        }

        evaluator.Update(dt);
        if (!hasTurned && evaluator.Time >= turnTime)
        {
            hasTurned = true;
            CurrentState = earnsOnWayBack ? CarState.MONEY : CarState.EMPTY_BACK;
        }

        if (Done)
        {
            Timeline.Finish();
        }
    }

    public void Sample(out Vector3 position, out Vector3 heading) => evaluator.Sample(out position, out heading);

    /// <summary>The player takes what the car has earned before it is at home. With luck it is much more.</summary>
    public void OnTap()
    {
        if (sim.Board.Visiting || !sim.Board.AreCarTapsEnabled())
        {
            return;
        }

        if (IsTaxi)
        {
            LetPeopleOut();
            return;
        }

        if (CurrentState != CarState.MONEY)
        {
            return;
        }

        StatManager.TrackCount("game_action", "vehicle", Data.id, "click", "collect", sim.GetCityScore(), 1);
        var coins = payloads.Take(payloadCount).FirstOrDefault(static p => !p.IsEmpty)?.RobItem(PlayerBlob.CurrencyCoinId) ?? 0;
        if (coins == 0)
        {
            return;
        }

        var gold = coins * TapLuck[SharedRandom.Int(0, TapLuck.Length)];
        sim.GrantCurrency(CollectReason.CAR_TAP, PlayerBlob.CurrencyCoinId, gold, (currency, amount) =>
            View?.Blips.AddBlip(currency, amount, () => sim.Stage?.ShowTappedCoins(View, gold)));
        CurrentState = CarState.TAPPED;
        sim.CollectAccumulatedGold();
    }

    public void Kill()
    {
        Timeline.Reset();
        sim.Traffic.Remove(this);
    }

    /// <summary>The errand is over at once. The truck stands until all are out.</summary>
    private void LetPeopleOut()
    {
        if (hasTappedTaxi)
        {
            return;
        }

        Timeline.Finish();
        (hasTappedTaxi, fades, CurrentState) = (true, 0, CarState.TAPPED);
        (View as CarViewModel)?.PopulationBurstReact(ReactSeconds);
        Sample(out var position, out _);
        var seconds = ReactSeconds + sim.SpawnPopulation(CitySim.CountPeople(Data), position);
        ArriveTarget.Schedule(Timeline, () => Fade(true), seconds);
        Timeline.Insert(seconds + FadeSeconds, null);
    }

    /// <summary>Plans what the errand brings, and when.</summary>
    private void Load()
    {
        Timeline.Reset();
        (payloadCount, hasTurned, earnsOnWayBack) = (0, false, false);
        var home = sim.Board.GetOriginIndex(HomeCoord);
        var delivery = purpose == VehiclePurpose.SPECIAL_DELIVERY ? sim.FindBuilding(home).RoutingData : null;
        Bring(delivery?.LootDepart, home, home, null, 0);
        var earnsOnWayOut = false;
        foreach (var (position, building) in Route.Waypoints)
        {
            turnTime = evaluator.TimeAt(position);
            if (purpose == VehiclePurpose.GO_ON_OUTING)
            {
                earnsOnWayOut |= Bring(sim.FindBuilding(building).OutingData.LootDrops, building, building, null, turnTime - LeadTime);
            }

            Bring(delivery?.LootArriveCar, home, home, this, turnTime);
            Bring(delivery?.LootArrive, home, building, null, turnTime);
            if (delivery?.InteractionPrefab is { } interaction)
            {
                ScheduleInteraction(building, interaction);
            }
        }

        earnsOnWayBack = Bring(delivery?.LootReturn, home, home, null, evaluator.Duration);
        CurrentState = earnsOnWayOut ? CarState.MONEY : CarState.EMPTY_OUT;
        if (IsTaxi)
        {
            ArriveTarget.Schedule(Timeline, sim.ReturnTaxi, evaluator.Duration);
        }
    }

    private void ScheduleInteraction(int building, string interaction) =>
        ArriveTarget.Schedule(Timeline, () => ShowInteraction(building, interaction), turnTime);

    private void ShowInteraction(int building, string interaction)
    {
        if (View is { } view)
        {
            sim.Stage?.ShowInteraction(view, building, interaction);
        }
    }

    /// <summary>Tells whether there are coins in it.</summary>
    private bool Bring(ProtoCityLootDrop[]? drops, int earner, int destination, ICityAgent? carrier, float time)
    {
        if (drops is null or [])
        {
            return false;
        }

        if (payloadCount == payloads.Count)
        {
            payloads.Add(new GrantPayload());
        }

        var payload = payloads[payloadCount];
        payload.Begin(sim, earner, destination, carrier);
        foreach (var drop in drops)
        {
            if (drop is { ItemId.Length: > 0 })
            {
                payload.Add(drop.ItemId, sim.DrawLoot(earner, drop));
            }
        }

        if (payload.IsEmpty)
        {
            return false;
        }

        payloadCount++;
        Timeline.Insert(time, payload);
        return payload.Has(PlayerBlob.CurrencyCoinId);
    }
}
