using Quarn.Content.QLocalization;
using TransactionSystem;
using CardType = Spirefold.InspectBuildingCardTypeViewModel.CardType;
using Stat = Spirefold.InspectBuildingStatViewModel.Stat;

namespace Spirefold;

/// <summary>What a building is, and up to three cards about what it does.</summary>
public sealed class InspectBuildingViewModel : ViewModelBase
{
    private const int MostCards = 3;

    /// <summary>The order in which everything about a building is listed.</summary>
    public static readonly IReadOnlyList<string> CurrencyOrder = ["Coin", "EPPink", "EPGreen", "EPYellow", "EPWhite", "EPViolet", "EPRandom", "CarSend"];

    private BuildingInspectController? controller;
    private ProtoBuilding? building;
    private State state;
    private int numFlipped;

    public enum State
    {
        NORMAL = 0,

        /// <summary>All cards show their backs.</summary>
        TOOLTIP = 1,
    }

    /// <summary>The tile of the building's origin.</summary>
    public TileCoordinates GetCoord { get; private set; }

    /// <summary>Front and back of each.</summary>
    public IReadOnlyList<CardType[]> GetCards { get; private set; } = [];

    public State GetState => state;

    public TileData? GetInspectData => GameboardModel.Instance.Get(GetCoord.index);

    /// <summary>Counted from 1.</summary>
    public int LevelNum => (ProtoBuilding.Find(Database, GetInspectData?.Id)?.Level(Database) ?? 0) + 1;

    public int NextLevel => LevelNum + 1;

    /// <summary>There is another one to merge it with, and money for that.</summary>
    public bool CanMerge => IsMergeable && HasTwin && GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId).CanDeduct(MergeCost);

    /// <summary>There is another one, and too little money.</summary>
    public bool MergesLater => IsMergeable && HasTwin && !CanMerge;

    /// <summary>It is the only one of its kind.</summary>
    public bool NeedsTwin => IsMergeable && !HasTwin;

    /// <summary>Nobody can come or leave.</summary>
    public bool HasNoRoad => IsOffRoad && CityEconomy.NeedsRoad(building!);

    /// <summary>It does its work all the same.</summary>
    public bool WorksOffRoad => IsOffRoad && !CityEconomy.NeedsRoad(building!);

    /// <summary>What two of them cost, in coins.</summary>
    public int MergeCost => building is null ? 0 : MergeTiles.GetMergeCost(Database, LocalPlayerInfo.Instance.Blob, building.id, 2);

    /// <summary>What that adds to the city's score.</summary>
    public int MergeGain => building is null ? 0 : MergeTiles.GetScoreGain(Database, building.id, 2);

    /// <summary>Animals that come to live there make it better.</summary>
    public bool GrowsByAnimals =>
        building?.ConstructionData is { UpgradeXpProgression: BuildingXPProgression.CRITTER, UpgradeTo.Length: > 0 } && !GameboardModel.Instance.Visiting;

    public int CityScore => building?.CityScore ?? 0;

    public LocalizerToken BuildingName => GameHelper.TK("Building", building?.id + "_name", 1);

    public LocalizerToken ZoneName => GameHelper.TK("Dialogs", building is null ? "" : $"Zone_{GetBuildingKey(building)}_name", 1);

    public string RarityLocKey => building?.Rarity + "_name";

    public int RarityOrder => Rarity?.Order ?? 0;

    public string? RarityColorBackground => Rarity?.Color?.HeaderBackground;

    public string? RarityColorGradientStart => Rarity?.Color?.HeaderGradientStart;

    public string? RarityColorGradientStop => Rarity?.Color?.HeaderGradientStop;

    /// <summary>What a visit brings, without and with the help of the neighbours.</summary>
    public IReadOnlyList<Stat> OutingRates => building is null ? [] : [.. FindOutingRates(building.OutingData.LootDrops.EmptyIfNull())];

    internal ProtoBuilding? Building => building;

    internal bool IsOffRoad => building is not null && !GameboardModel.Instance.Visiting && CityEconomy.Instance.IsolatedBuildings.Contains(GetCoord.index);

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private bool IsMergeable => building is not null && !GameboardModel.Instance.Visiting && MergeTiles.CanMerge(Database, building.id);

    private bool HasTwin =>
        GameboardModel.Instance.GetTilesById(building!.id)?.Any(t => t != GetCoord.index && GameboardModel.Instance.Get(t)?.IsUnderConstruction == false) == true;

    private ProtoRarity? Rarity => Database.GetDataByTypeAndId<ProtoRarity>(building?.Rarity ?? "");

    /// <summary>The kind of building, as texts name it.</summary>
    public static string GetBuildingKey(ProtoBuilding building) => building.ZoneData?.Type switch
    {
        ZoneType.HOME => "Home",
        ZoneType.SHOP => "Shop",
        ZoneType.OFFICE => "Office",
        ZoneType.FACTORY => "Factory",
        _ when building.ConstructionData.UpgradeXpProgression == BuildingXPProgression.CRITTER => "Park",
        _ when building.MinigameData is not null => "Attraction",
        _ when building.RoutingData is not null => "Special",
        _ => "Decoration",
    };

    /// <summary>May come again, when the building has changed.</summary>
    public void Initialize(BuildingInspectController controller, TileCoordinates coord)
    {
        Initialize(null, null);
        (this.controller, GetCoord, state, numFlipped) = (controller, coord, State.NORMAL, 0);
        building = ProtoBuilding.Find(Database, GetInspectData?.Id);
        GetCards = building is null ? [] : [.. FindCards(building).Take(MostCards)];
        NotifyAllPropertiesChanged();
    }

    /// <summary>A card was turned to its back, or to its front again.</summary>
    public void Flipped(bool flipped)
    {
        numFlipped += flipped ? 1 : -1;
        SetProperty(ref state, numFlipped < GetCards.Count ? State.NORMAL : State.TOOLTIP, nameof(GetState));
    }

    public void ShowInfo() => FlipAll(true);

    public void HideInfo() => FlipAll(false);

    public void OnCloseButton() => controller?.Close();

    public void PlayMinigame(string id) => controller?.Close(() => MinigameController.Open(id));

    /// <summary>What the button says, at the price that it names.</summary>
    public void OnMergeButton()
    {
        var origin = GetCoord.index;
        controller?.Close(() => MergeController.MergeTile(origin));
    }

    internal static bool IsLocked(string currencyId) =>
        Database.GetDataByTypeAndId<ProtoCurrency>(currencyId) is { } currency && !FeatureMonitoringSystem.Instance.IsFeatureUnlocked(currency.UnlockFeature);

    private void FlipAll(bool flipped)
    {
        foreach (var card in SceneObject.GetAllBelow<InspectBuildingCardViewModel>())
        {
            card.NotifyStateChange(flipped);
        }
    }

    private IEnumerable<CardType[]> FindCards(ProtoBuilding building)
    {
        var isHome = building.ZoneData?.Type == ZoneType.HOME;
        (bool Applies, CardType Front, CardType Back)[] cards =
        [
            (isHome, CardType.OUTING_RATES, CardType.OUTING_DETAILS),
            (OutingRates.Count > 0, CardType.CURRENCY_RATES, CardType.CURRENCY_DETAILS),
            (building.ConstructionData.UpgradeXpProgression == BuildingXPProgression.CRITTER, CardType.CRITTERS, CardType.CRITTERS),
            (building.RoutingData is not null, CardType.ROUTE_RATES, CardType.ROUTE_DETAILS),
            (isHome, CardType.AFFECTING_COUNT, CardType.DETAILS),
            (!isHome && building.AreaOfEffect is not null, CardType.AOE_RATES, CardType.AOE_DETAILS),
            (LocalPlayerInfo.Instance.Blob.GetPurseGain(building.id) > 0, CardType.BANK, CardType.BANK),
            (building.MinigameData is not null, CardType.MINIGAME, CardType.MINIGAME),
        ];
        return from card in cards where card.Applies select (CardType[])[card.Front, card.Back];
    }

    private IEnumerable<Stat> FindOutingRates(ProtoCityLootDrop[] drops) =>
        from id in CurrencyOrder
        where !IsLocked(id)
        from drop in drops
        where drop.ItemId == id
        let adjusted = CityEconomy.Instance.ModifyValue(GetCoord.index, id, drop.Amount)
        where drop.Amount > Stat.Nothing || adjusted > Stat.Nothing
        select new Stat { ItemId = id, BaseRate = drop.Amount, AdjustedRate = adjusted };
}
