using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// The saved game of one player. Only transactions change it. Its collections and records live as long as it does:
/// reading and copying refill them, so whoever listens to one goes on hearing. A new part of the saved game is one property with
/// <see cref="SavedAttribute"/>; they stand in the order of the saved text.
/// </summary>
public sealed partial class PlayerBlob : IDisposable
{
    public const long kLatestSupportedVersion = 4;
    public const string kBlobName = "user";
    public const string kSummaryBlobName = "summary";
    public const string CurrencyCashId = "Cash";
    public const string CurrencyCoinId = "Coin";
    public const string CurrencyBPPointId = "BPPoint";
    public const string Inventory_Gold_ID = "Coin";
    public const string Inventory_Rep_ID = "Rep";
    public const string Inventory_EP_TravelTrade_ID = "EPYellow";
    public const string Inventory_EP_RestRec_ID = "EPGreen";
    public const string Inventory_EP_CultureEd_ID = "EPViolet";
    public const string Inventory_EP_HealthSafety_ID = "EPPink";
    public const string Inventory_EP_IndustryTech_ID = "EPWhite";
    public const string TermsOfServiceVersion = "TermsOfServiceVersion";
    public const int kMaxFakeOpponent = 100;

    private CityScore? cityScore;
    private bool isDisposed;

    public PlayerBlob(IProtoDatabase protodb, IPatcher? patcher)
    {
        ArgumentNullException.ThrowIfNull(protodb);
        ProtoDB = protodb;
        Patcher = patcher;
        Wallet = new PlayerBlobWalletData(this);
    }

    public IProtoDatabase ProtoDB { get; }

    /// <summary>Adjusts every game that is read into this one.</summary>
    public IPatcher? Patcher { get; }

    /// <summary>The version that was read last; 0 when the text named none.</summary>
    public long Version { get; set; }

    /// <summary>There are changes that are not stored yet.</summary>
    public bool IsDirty { get; set; }

    public Observable<BlobLoadState> LoadState { get; } = new();

    /// <summary>The version of the stored copy.</summary>
    public Cas? Cas { get; set; }

    /// <summary>A new player has been set up.</summary>
    [Saved("Initialized", Place = SavedPlace.Head)] public bool Initialized { get; set; }

    [Saved("InstallDate", Place = SavedPlace.Head)] public Observable<DateTimeOffset> InstallDate { get; } = new();

    [Saved("PlayerName", Place = SavedPlace.Head)] public Observable<string?> PlayerName { get; } = new();

    [Saved("Loc", Place = SavedPlace.Head)] public Observable<string?> Locale { get; } = new();

    [Saved("ProfileStats", Place = SavedPlace.Head)] public ObservableDictionary<string, int> PlayerStats { get; } = [];

    [Saved("CompletedFTUEs")] public ObservableHashSet<string> CompletedFTUEs { get; } = [];

    /// <summary>Buildings that the player has had at least once.</summary>
    [Saved("Discovered")] public ObservableHashSet<string> DiscoveredIds { get; } = [];

    [Saved("LootPacks", IsStrict = true)] public ObservableDictionary<string, int> LootPacks { get; } = [];

    /// <summary>The time of the latest timed transaction of each device.</summary>
    [Saved("MostRecentTransactionMap")] public ObservableDictionary<long, DateTimeOffset> MostRecentTransactionMap { get; } = [];

    [Saved("LootTableDropCounts")] public SafeObservableDictionary<string, int> LootTableDropCounts { get; } = [];

    [Saved("LootTableRolls", IsLogged = false)] public SafeObservableDictionary<string, int> LootTableRolls { get; } = [];

    [Saved("LootTableDropSeed")] public Observable<int> LootTableSeed { get; } = new();

    /// <summary>By platform.</summary>
    [Saved("AppRatingHistory")] public ObservableDictionary<string, AppRatingData> AppRatingHistory { get; } = [];

    [Saved("Flags")] public ObservableDictionary<string, int> Flags { get; } = [];

    [Saved("StoreEntryCooldowns", IsStrict = true)] public ObservableDictionary<string, DateTimeOffset> StoreEntryCooldowns { get; } = [];

    [Saved("PurchaseIntents")] public ObservableList<PurchaseIntent> PurchaseIntents { get; } = [];

    [Saved("PurchaseHistory")] public ObservableList<string> PurchaseHistory { get; } = [];

    [Saved("LastPurchaseDate")] public Observable<DateTimeOffset> LastPurchaseDate { get; } = new();

    [Saved("TotalPurchasesAmount")] public Observable<int> TotalPurchasesAmount { get; } = new();

    [Saved("ArePaymentsBlocked")] public Observable<bool> ArePaymentsBlocked { get; } = new();

    [Saved("ComplianceFlag")] public Observable<int> ComplianceFlag { get; } = new();

    [Saved] public SessionInfo SessionInfo { get; } = new();

    [Saved("TimestampCheckingMode", Counts = false)] public Observable<TimestampCheckingMode> TimestampCheckingMode { get; } = new();

    /// <summary>By the id of their <see cref="ProtoCity"/>.</summary>
    [Saved("Cities", ReadBy = nameof(ReadCity))] public ObservableDictionary<string, CityData> Cities { get; } = [];

    [Saved("minigames")] public ObservableDictionary<string, Dictionary<string, Observable<int>>> Minigames { get; } = [];

    [Saved("minigametimes")] public Dictionary<string, DateTimeOffset> LastMinigameTimes { get; } = [];

    /// <summary>Finished projects by schedule id.</summary>
    [Saved("projects", IsStrict = true)] public ObservableDictionary<string, int> ProjectScheduleProgress { get; } = [];

    /// <summary>Since when a schedule's project is new and not looked at.</summary>
    [Saved("projectsn")] public Dictionary<string, DateTimeOffset> NewProjects { get; } = [];

    [Saved("CompletedQuest")] public Observable<string?> CompletedQuest { get; } = new();

    [Saved("QuestProgress")] public Observable<int> QuestProgress { get; } = new();

    [Saved("popmile")] public Observable<int> PopulationMilestoneIndex { get; } = new();

    [Saved] public BattlePassSeasonData BattlePassSeasonData { get; } = new();

    /// <summary>Reputation by contest number.</summary>
    [Saved("test3_rep")] public SafeObservableDictionary<int, int> Rep { get; } = [];

    [Saved("test3_rank")] public SafeObservableDictionary<int, int> LastSeenRank { get; } = [];

    /// <summary>The last contest that the player acknowledged.</summary>
    [Saved("test3_contestAck")] public int ContestAck { get; set; }

    [Saved("citizens")] public ObservableList<CitizenData> Citizens { get; } = [];

    [Saved("citizenActions")] public ObservableList<CitizenActionData> CitizenActions { get; } = [];

    [Saved("heroActionTimeList")] public ObservableList<DateTimeOffset> HeroActionTimeList { get; } = [];

    /// <summary>The number of the next action.</summary>
    [Saved("citizenActionNumber")] public int CitizenActionNumber { get; set; }

    [Saved("MotdOXA", IsLogged = false)] public Observable<string?> MotdOXA { get; } = new();

    [Saved("MotdViews", IsLogged = false)] public Observable<int> MotdViews { get; } = new();

    /// <summary>Comes on top of what buildings and citizens bring.</summary>
    [Saved("cityscore")] public Observable<int> ExtraCityScore { get; } = new();

    [Saved("VisitWeek")] public int VisitWeek { get; set; }

    /// <summary>Visits made in that week.</summary>
    [Saved("VisitNum")] public int VisitNum { get; set; }

    /// <summary>By player id.</summary>
    [Saved("LastVisitTimes")] public Dictionary<long, DateTimeOffset> LastVisitTimes { get; } = [];

    [Saved] public PlayerBlobWalletData Wallet { get; }

    [Saved] public BuildingStorage BuildingStorage { get; } = new();

    [Saved("UsedValiditySignatures", Place = SavedPlace.Tail)] public ObservableList<string> UsedValiditySignatures { get; } = [];

    [Saved("UsedValiditySignatureTimestamps", Place = SavedPlace.Tail)] public ObservableList<long> UsedValiditySignatureTimestamps { get; } = [];

    public CityScore CityScore
    {
        get
        {
            ObjectDisposedException.ThrowIf(isDisposed, this);
            return cityScore ??= new CityScore(ProtoDB, this);
        }
    }

    public static string GetBlobNameForBlobType(PlayerBlobType blobType) => blobType switch
    {
        PlayerBlobType.Full => kBlobName,
        PlayerBlobType.Summary => kSummaryBlobName,
        _ => throw new NotImplementedException(),
    };

    /// <summary>How the tracking service names where money came from or went.</summary>
    public static string GetCurrencyFlow(int paidAmount, int freeAmount, bool inflow)
    {
        var kind = paidAmount <= 0 ? "free" : freeAmount > 0 ? "mixed" : "paid";
        return $"{kind}_{(inflow ? "credit" : "spend")}";
    }

    public static string? GetHardCostCurrencyName(IProtoDatabase db) => db.GetSetting(Settings.HardCostCurrency);

    /// <summary>Notes a building that the player now has. The first one of a kind may bring a larger purse.</summary>
    public bool AddDiscoveredId(IProtoDatabase protoDb, string id, string? sourceType)
    {
        if (!DiscoveredIds.Add(id))
        {
            return false;
        }

        IsDirty = true;
        if (protoDb.GetDataByTypeAndId<ProtoBuilding>(id) is { MaxGold: > 0 and var maxGold })
        {
            Wallet.GetCurrency(CurrencyCoinId).AdjustMaxAmount(
                maxGold, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionIncreaseMax, SourceType = sourceType });
        }

        return true;
    }

    /// <summary>Coins that the purse holds more for that building: the largest that any building allows counts, not their sum.</summary>
    public int GetPurseGain(string id)
    {
        var others = DiscoveredIds.Where(d => d != id).Max(d => ProtoDB.GetDataByTypeAndId<ProtoBuilding>(d)?.MaxGold) ?? 0;
        return Math.Max(0, (ProtoDB.GetDataByTypeAndId<ProtoBuilding>(id)?.MaxGold ?? 0) - others);
    }

    public void SetFlag(string flag, int value)
    {
        ArgumentNullException.ThrowIfNull(flag);
        if (!Flags.TryGetValue(flag, out var current) || current != value)
        {
            Flags[flag] = value;
            IsDirty = true;
        }
    }

    public void SetAppRatingHistory(string platform, AppRatingData appRating)
    {
        AppRatingHistory[platform] = appRating;
        IsDirty = true;
    }

    /// <summary>Records in lists and dictionaries are shared afterwards. Listeners hear of every change, and can't stop the copy half-way.</summary>
    public void CopyFrom(PlayerBlob source)
    {
        using var listeners = Listeners.Outlast();
        Version = source.Version;
        CopySaved(source);
    }

    public void Dispose()
    {
        isDisposed = true;
        cityScore?.Dispose();
    }
}
