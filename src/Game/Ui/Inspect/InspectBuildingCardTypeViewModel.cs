using System.Collections;
using Quarn.Content.QLocalization;
using Spirefold.Engine;
using Stat = Spirefold.InspectBuildingStatViewModel.Stat;

namespace Spirefold;

/// <summary>One side of a card: a heading, numbers, and words about them.</summary>
public sealed partial class InspectBuildingCardTypeViewModel : ViewModelBase
{
    private const string CarVisit = CityEconomy.CarVisit;
    private const float CooldownInterval = 0.5f;

    private static readonly Dictionary<string, string> CritterIcons = new() { ["critter_fox"] = "icon_task_fox", ["critter_dove"] = "icon_task_dove" };

    private TileCoordinates coord;
    private Face face = new(null);
    private Routine? cooldown;

    public enum CardType
    {
        CURRENCY_RATES = 0,
        CURRENCY_DETAILS = 1,
        OUTING_RATES = 2,
        OUTING_DETAILS = 3,

        /// <summary>How many places a home's people can go to.</summary>
        AFFECTING_COUNT = 4,

        DETAILS = 5,

        /// <summary>What the building's own cars bring.</summary>
        ROUTE_RATES = 6,

        ROUTE_DETAILS = 7,

        /// <summary>What it does to its neighbours.</summary>
        AOE_RATES = 8,

        AOE_DETAILS = 9,
        CRITTERS = 10,
        MINIGAME = 11,

        /// <summary>How much more money the city can hold.</summary>
        BANK = 12,
    }

    public CardType GetCardType { get; private set; }

    /// <summary>The card says something else on its other side.</summary>
    public bool CanFlip => Card?.CanFlip == true;

    public IReadOnlyList<Stat> GetStats => face.Stats ?? [];

    /// <summary>What the stats come to in an hour, where they are told for a single visit or drive.</summary>
    public IReadOnlyList<Stat> GetTotals => face.Totals ?? GetStats;

    /// <summary>How often the building earns what the stats say.</summary>
    public Stat? GetRateStat => face.RateStat;

    public bool HasRateStat => face.RateStat is not null;

    // Keys of texts in the package "Dialogs".

    public string? GetHeaderLocKey => face.Header;

    public string? GetDetailLocKey => face.Detail;

    public bool HasDetail => face.Detail is not null;

    public string? GetFooterLocKey => face.Footer;

    public bool HasFooter => face.Footer is not null;

    public ProtoCar? GetVehicleData => GetCardType >= CardType.AFFECTING_COUNT && building?.CarType is { Length: > 0 } own
        ? Database.GetDataByTypeAndId<ProtoCar>(own)
        : ProtoCar.GetRandomCar(Database, CarType.HOME, 0);

    public LocalizerToken VehicleName => GameHelper.TK("Dialogs", GetVehicleData?.id + "_name", 1);

    public int GetCritterCount => string.IsNullOrEmpty(Tile?.CritterId) ? 0 : 1;

    public int GetCritterMax => 1;

    public string GetCritterIcon => CritterIcons.GetValueOrDefault(Tile?.CritterId ?? "", "icon_task_deer");

    public float GetMinigameCooldownSeconds => MinigameReady.GetCooldownSeconds(MinigameId);

    public string MinigameTimeLeft => GameHelper.LocalizedDuration(TimeSpan.FromSeconds(Math.Max(GetMinigameCooldownSeconds, 0)), 2);

    public bool IsMinigameCoolingDown => GetMinigameCooldownSeconds > 0;

    public string GetMinigameBanner => Database.GetDataByTypeAndId<ProtoMinigame>(MinigameId ?? "")?.Banner ?? "";

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static CityEconomy Economy => CityEconomy.Instance;

    private InspectBuildingCardViewModel? Card => Parent as InspectBuildingCardViewModel;

    /// <summary>The hours away are paid by how many people live near. While the player is there, only those pay who come by car.</summary>
    private bool IsOffRoad => Card?.Panel?.IsOffRoad == true;

    private TileData? Tile => GameboardModel.Instance.Get(coord.index);

    private string? MinigameId => GameboardModel.Instance.Visiting ? building?.MinigameData?.Visiting : building?.MinigameData?.Home;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        cooldown?.Stop();
        if (Card?.Panel is not { } panel || models is not [CardType type, ..])
        {
            return;
        }

        (coord, building, GetCardType) = (panel.GetCoord, panel.Building, type);
        face = building is null ? new(null) : Describe(building, panel.OutingRates);
        NotifyAllPropertiesChanged();
        if (type == CardType.MINIGAME)
        {
            cooldown = GameComponent.Instance.StartRoutine(WatchCooldown());
        }
    }

    public void PlayMinigame()
    {
        if (!IsMinigameCoolingDown && MinigameId is { } game)
        {
            Card?.Panel?.PlayMinigame(game);
        }
    }

    protected override void OnDestroy()
    {
        cooldown?.Stop();
        base.OnDestroy();
    }

    private static string BonusWord(IReadOnlyList<Stat> rates)
    {
        var deltas = rates.Select(static r => r.AoeDelta ?? (r.AdjustedRate - r.BaseRate)).ToArray();
        return deltas.Any(static d => d > 0) ? "BaseEarnings_bonus" : deltas.Any(static d => d != 0) ? "BaseEarnings_minusbonus" : "BaseEarnings_nobonus";
    }

    private Face Describe(ProtoBuilding building, IReadOnlyList<Stat> outingRates) => GetCardType switch
    {
        CardType.CURRENCY_RATES => new(GetLocKey(IsOffRoad ? "RatesAway" : "Rates"), outingRates, Visits, Totals: InAnHour(outingRates, Visits)),
        CardType.CURRENCY_DETAILS => new(GetLocKey(IsOffRoad ? "RatesAway" : BonusWord(outingRates)), outingRates, Visits, Detail: GetLocKey("Visits")),
        CardType.OUTING_RATES => new(GetLocKey("CarsSent"), [Outing]),
        CardType.OUTING_DETAILS => new(GetLocKey("CarsSent"), [Outing], Detail: GetLocKey(Economy.IsBlighted(coord.index) ? "Blighted" : "Sends")),
        CardType.AFFECTING_COUNT => new("NearbyDestinations", [Destinations]),
        CardType.DETAILS => new("Hints", Detail: GetLocKey("Details")),
        CardType.ROUTE_RATES => new(GetLocKey("Rates"), RouteRates, Departures, Totals: InAnHour(RouteRates, Departures)),
        CardType.ROUTE_DETAILS => new(GetLocKey(BonusWord(RouteRates)), RouteRates, Departures, Detail: GetLocKey("Orders")),
        CardType.AOE_RATES or CardType.AOE_DETAILS when building.AreaOfEffect is { Modifier: ProtoEconomyModifierType.ZERO } =>
            new(GetLocKey("Silences"), Silenced, Detail: GetLocKey(Silenced.Count > 0 ? "SilencesSome" : "SilencesNobody")),
        CardType.AOE_RATES => new(AreaOfEffectTargetsOn, AoERates(withDeltas: false), Footer: "BonusTileReach"),
        CardType.AOE_DETAILS => new(BonusWord(AoERates(withDeltas: true)), AoERates(withDeltas: true), Footer: AreaOfEffectTargetsInfluenced),
        CardType.CRITTERS => new("InfoCritters"),
        CardType.BANK => new("InfoBankDetails", [CapacityOf(building)]),
        _ => new("TooltipInspectMinigame"),
    };

    /// <summary>What is said of this kind of building, else of its cars, else of all.</summary>
    private string? GetLocKey(string word)
    {
        const string Info = "Info";
        string[] keys = [Info + InspectBuildingViewModel.GetBuildingKey(building!) + word, Info + GetVehicleData?.id + word, Info + word];
        return Array.Find(keys, static key => GameHelper.LocKeyExists("Dialogs", key));
    }

    private IEnumerator WatchCooldown()
    {
        while (true)
        {
            NotifyPropertyChanged(nameof(IsMinigameCoolingDown));
            NotifyPropertyChanged(nameof(GetMinigameCooldownSeconds));
            NotifyPropertyChanged(nameof(MinigameTimeLeft));
            yield return Engine.Wait.Seconds(CooldownInterval);
        }
    }

    private sealed record Face(string? Header, IReadOnlyList<Stat>? Stats = null, Stat? RateStat = null, string? Detail = null, string? Footer = null, IReadOnlyList<Stat>? Totals = null);
}
