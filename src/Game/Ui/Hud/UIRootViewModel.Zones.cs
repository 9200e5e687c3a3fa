namespace Spirefold;

// How many buildings of each zone there are, and how many wait in the storage.
public sealed partial class UIRootViewModel
{
    // What a beginner has, who is to place each of them. A grown city keeps more for later.
    private const int Handful = 9;

    private static readonly string[] TileProperties =
    [
        nameof(ZoneStatusHome), nameof(ZoneStatusShop), nameof(ZoneStatusFactory), nameof(ZoneStatusOffice),
        nameof(NotAtZoneLimitHome), nameof(NotAtZoneLimitShop), nameof(NotAtZoneLimitFactory), nameof(NotAtZoneLimitOffice), nameof(NotAtZoneLimitAny),
        nameof(NumBuildingsStored), nameof(BuildingsToPlace), nameof(CallsForBuildings),
        nameof(GetZonePercentHome), nameof(GetZonePercentShop), nameof(GetZonePercentFactory), nameof(GetZonePercentOffice),
        nameof(ZoneCountRemainingHome), nameof(ZoneCountRemainingShop), nameof(ZoneCountRemainingFactory), nameof(ZoneCountRemainingOffice),
        nameof(ZoneCountRemainingAll),
    ];

    private static readonly string[] StorageProperties =
    [
        nameof(NumBuildingsStored), nameof(BuildingsToPlace), nameof(CallsForBuildings), nameof(ZoneCountRemainingAll),
        nameof(StorageCountSinceLastSeen), nameof(HasStorageCountSinceLastSeen),
    ];

    private readonly Dictionary<ZoneType, bool> forceLockedZones = [];
    private bool areTilesStale;

    public enum ZoneToolStatus
    {
        Locked = 0,
        Active = 1,
        New = 2,
        Max = 3,
    }

    public ZoneToolStatus ZoneStatusHome => GetZoneStatus(ZoneType.HOME);

    public ZoneToolStatus ZoneStatusShop => GetZoneStatus(ZoneType.SHOP);

    public ZoneToolStatus ZoneStatusOffice => GetZoneStatus(ZoneType.OFFICE);

    public ZoneToolStatus ZoneStatusFactory => GetZoneStatus(ZoneType.FACTORY);

    public bool NotAtZoneLimitHome => NotAtZoneLimit(ZoneType.HOME);

    public bool NotAtZoneLimitShop => NotAtZoneLimit(ZoneType.SHOP);

    public bool NotAtZoneLimitOffice => NotAtZoneLimit(ZoneType.OFFICE);

    public bool NotAtZoneLimitFactory => NotAtZoneLimit(ZoneType.FACTORY);

    public bool NotAtZoneLimitAny => ZoneCountRemainingAll > 0;

    public int ZoneCountRemainingHome => ZoneCountRemaining(ZoneType.HOME);

    public int ZoneCountRemainingShop => ZoneCountRemaining(ZoneType.SHOP);

    public int ZoneCountRemainingOffice => ZoneCountRemaining(ZoneType.OFFICE);

    public int ZoneCountRemainingFactory => ZoneCountRemaining(ZoneType.FACTORY);

    /// <summary>What may still be built or taken out of the storage.</summary>
    public int ZoneCountRemainingAll => ProtoBuilding.CakeZones.Sum(ZoneCountRemaining) + NumBuildingsStored;

    public float GetZonePercentHome => GetZonePercent(ZoneType.HOME);

    public float GetZonePercentShop => GetZonePercent(ZoneType.SHOP);

    public float GetZonePercentOffice => GetZonePercent(ZoneType.OFFICE);

    public float GetZonePercentFactory => GetZonePercent(ZoneType.FACTORY);

    public int GetHomeCost => CakeCost(ZoneType.HOME);

    public int GetShopCost => CakeCost(ZoneType.SHOP);

    public int GetOfficeCost => CakeCost(ZoneType.OFFICE);

    public int GetFactoryCost => CakeCost(ZoneType.FACTORY);

    public int NumBuildingsStored => Blob.BuildingStorage.GetEntryCount();

    /// <summary>A handful, as long as there is a place beside a road. Of more, or in a full city, only new ones.</summary>
    public int BuildingsToPlace => NumBuildingsStored is > 0 and <= Handful && GameboardModel.Instance.HasFreeLots() ? NumBuildingsStored : StorageCountSinceLastSeen;

    public bool CallsForBuildings => BuildingsToPlace > 0;

    /// <summary>New ones in the storage.</summary>
    public int StorageCountSinceLastSeen => Blob.BuildingStorage.GetCountSinceLastSeen();

    public bool HasStorageCountSinceLastSeen => StorageCountSinceLastSeen > 0;

    public void RefreshZoneProperties() => Notify(TileProperties);

    public void ForceLockZone(ZoneType type) => ForceZone(type, isLocked: true);

    /// <summary>The zone's tool is offered as a new one, whatever the city has.</summary>
    public void ForceUnlockZone(ZoneType type) => ForceZone(type, isLocked: false);

    public void BuildingStoredFromInspect() => Notify(StorageProperties);

    protected override void OnUpdate()
    {
        if (areTilesStale)
        {
            areTilesStale = false;
            RefreshZoneProperties();
        }
    }

    private void FollowTiles(GameboardModel board)
    {
        var storage = Blob.BuildingStorage;
        subscriptions.Add(() => storage.Changed += OnStorageChanged, () => storage.Changed -= OnStorageChanged);
        subscriptions.Add(() => board.TilesChanged += MarkTilesStale, () => board.TilesChanged -= MarkTilesStale);
        subscriptions.Add(() => board.OnSubdivisionUnlocked += OnLandUnlocked, () => board.OnSubdivisionUnlocked -= OnLandUnlocked);
    }

    /// <summary>With it come free lots, and no tile has changed.</summary>
    private void OnLandUnlocked(string subdivisionId) => MarkTilesStale();

    // A road or a city that is loaded changes many at once, and whether a lot is free takes a look at the whole land.
    private void MarkTilesStale() => areTilesStale = true;

    private void OnStorageChanged(BuildingStorageChangeEvent change) => Notify(StorageProperties);

    private void ForceZone(ZoneType type, bool isLocked)
    {
        forceLockedZones[type] = isLocked;
        RefreshZoneProperties();
    }

    private ZoneToolStatus GetZoneStatus(ZoneType type) => forceLockedZones.TryGetValue(type, out var isLocked)
        ? isLocked ? ZoneToolStatus.Locked : ZoneToolStatus.New
        : LimitOf(type) == 0 ? ZoneToolStatus.Locked
        : CountOf(type) < LimitOf(type) ? ZoneToolStatus.Active
        : ZoneToolStatus.Max;

    private bool NotAtZoneLimit(ZoneType type) => LimitOf(type) != 0 && CountOf(type) < LimitOf(type);

    private int ZoneCountRemaining(ZoneType type) => LimitOf(type) - CountOf(type);

    private float GetZonePercent(ZoneType type) => LimitOf(type) is not 0 and var limit ? Math.Clamp((float)CountOf(type) / limit, 0, 1) : 0;

    private static int LimitOf(ZoneType type) => Board?.GetZoneLimit(type) ?? 0;

    private static int CountOf(ZoneType type) => Board?.GetZoneCount(type, shouldIncludePremiumBuilding: false) ?? 0;

    private static int CakeCost(ZoneType type) => ProtoBuilding.GetCake(ModelRoot.Instance.ProtoDB, type, 0)?.ConstructionData.Cost ?? 0;
}
