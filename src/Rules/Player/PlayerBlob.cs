using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// The saved game of one player. Only transactions change it. Its collections and records live as long as it does:
/// reading and copying refill them, so whoever listens to one goes on hearing.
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

    /// <summary>A new player has been set up.</summary>
    public bool Initialized { get; set; }

    public Observable<DateTimeOffset> InstallDate { get; } = new();

    public Observable<string?> PlayerName { get; } = new();

    public ObservableHashSet<string> CompletedFTUEs { get; } = [];

    public Observable<string?> Locale { get; } = new();

    /// <summary>By the id of their <see cref="ProtoCity"/>.</summary>
    public ObservableDictionary<string, CityData> Cities { get; } = [];

    public BuildingStorage BuildingStorage { get; } = new();

    /// <summary>Finished projects by schedule id.</summary>
    public ObservableDictionary<string, int> ProjectScheduleProgress { get; } = [];

    /// <summary>Since when a schedule's project is new and not looked at.</summary>
    public Dictionary<string, DateTimeOffset> NewProjects { get; } = [];

    public ObservableDictionary<string, Dictionary<string, Observable<int>>> Minigames { get; } = [];

    public Dictionary<string, DateTimeOffset> LastMinigameTimes { get; } = [];

    public BattlePassSeasonData BattlePassSeasonData { get; } = new();

    /// <summary>Reputation by contest number.</summary>
    public SafeObservableDictionary<int, int> Rep { get; } = [];

    public SafeObservableDictionary<int, int> LastSeenRank { get; } = [];

    /// <summary>The last contest that the player acknowledged.</summary>
    public int ContestAck { get; set; }

    public Observable<string?> CompletedQuest { get; } = new();

    public Observable<int> QuestProgress { get; } = new();

    /// <summary>Comes on top of what buildings and citizens bring.</summary>
    public Observable<int> ExtraCityScore { get; } = new();

    public int VisitWeek { get; set; }

    /// <summary>Visits made in that week.</summary>
    public int VisitNum { get; set; }

    /// <summary>By player id.</summary>
    public Dictionary<long, DateTimeOffset> LastVisitTimes { get; } = [];

    public ObservableList<CitizenData> Citizens { get; } = [];

    public ObservableList<CitizenActionData> CitizenActions { get; } = [];

    public ObservableList<DateTimeOffset> HeroActionTimeList { get; } = [];

    /// <summary>The number of the next action.</summary>
    public int CitizenActionNumber { get; set; }

    public Observable<int> PopulationMilestoneIndex { get; } = new();

    /// <summary>The time of the latest timed transaction of each device.</summary>
    public ObservableDictionary<long, DateTimeOffset> MostRecentTransactionMap { get; } = [];

    public ObservableDictionary<string, int> LootPacks { get; } = [];

    public PlayerBlobWalletData Wallet { get; }

    public Observable<BlobLoadState> LoadState { get; } = new();

    public SafeObservableDictionary<string, int> LootTableDropCounts { get; } = [];

    public SafeObservableDictionary<string, int> LootTableRolls { get; } = [];

    public Observable<int> LootTableSeed { get; } = new();

    public ObservableDictionary<string, int> Flags { get; } = [];

    public Observable<TimestampCheckingMode> TimestampCheckingMode { get; } = new();

    /// <summary>The version of the stored copy.</summary>
    public Cas? Cas { get; set; }

    /// <summary>Buildings that the player has had at least once.</summary>
    public ObservableHashSet<string> DiscoveredIds { get; } = [];

    public ObservableList<PurchaseIntent> PurchaseIntents { get; } = [];

    public ObservableList<string> PurchaseHistory { get; } = [];

    public Observable<DateTimeOffset> LastPurchaseDate { get; } = new();

    public ObservableDictionary<string, DateTimeOffset> StoreEntryCooldowns { get; } = [];

    public Observable<int> TotalPurchasesAmount { get; } = new();

    public Observable<bool> ArePaymentsBlocked { get; } = new();

    public SessionInfo SessionInfo { get; } = new();

    public ObservableDictionary<string, int> PlayerStats { get; } = [];

    /// <summary>By platform.</summary>
    public ObservableDictionary<string, AppRatingData> AppRatingHistory { get; } = [];

    public Observable<int> ComplianceFlag { get; } = new();

    public Observable<string?> MotdOXA { get; } = new();

    public Observable<int> MotdViews { get; } = new();

    public ObservableList<string> UsedValiditySignatures { get; } = [];

    public ObservableList<long> UsedValiditySignatureTimestamps { get; } = [];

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
        Initialized = source.Initialized;
        InstallDate.Value = source.InstallDate.Value;
        PlayerName.Value = source.PlayerName.Value;
        Locale.Value = source.Locale.Value;
        CopyDictionary(PlayerStats, source.PlayerStats);
        CopyDictionary(LootPacks, source.LootPacks);
        CopyHashSet(CompletedFTUEs, source.CompletedFTUEs);
        CopyHashSet(DiscoveredIds, source.DiscoveredIds);
        CopyDictionary(MostRecentTransactionMap, source.MostRecentTransactionMap);
        CopyDictionary(LootTableDropCounts, source.LootTableDropCounts);
        CopyDictionary(LootTableRolls, source.LootTableRolls);
        LootTableSeed.Value = source.LootTableSeed.Value;
        CopyDictionary(Flags, source.Flags);
        CopyDictionary(StoreEntryCooldowns, source.StoreEntryCooldowns);
        CopyList(PurchaseIntents, source.PurchaseIntents);
        CopyList(PurchaseHistory, source.PurchaseHistory);
        LastPurchaseDate.Value = source.LastPurchaseDate.Value;
        TotalPurchasesAmount.Value = source.TotalPurchasesAmount.Value;
        ArePaymentsBlocked.Value = source.ArePaymentsBlocked.Value;
        CopyDictionary(AppRatingHistory, source.AppRatingHistory);
        Cities.ReplaceWith(source.Cities);
        CopyDictionary(Minigames, source.Minigames);
        CopyDictionary(LastMinigameTimes, source.LastMinigameTimes);
        CopyDictionary(ProjectScheduleProgress, source.ProjectScheduleProgress);
        CopyDictionary(NewProjects, source.NewProjects);
        BattlePassSeasonData.CopyFrom(source.BattlePassSeasonData);
        CopyDictionary(Rep, source.Rep);
        CopyDictionary(LastSeenRank, source.LastSeenRank);
        ContestAck = source.ContestAck;
        CompletedQuest.Value = source.CompletedQuest.Value;
        QuestProgress.Value = source.QuestProgress.Value;
        PopulationMilestoneIndex.Value = source.PopulationMilestoneIndex.Value;
        ExtraCityScore.Value = source.ExtraCityScore.Value;
        VisitWeek = source.VisitWeek;
        VisitNum = source.VisitNum;
        CopyDictionary(LastVisitTimes, source.LastVisitTimes);
        CopyList(Citizens, source.Citizens);
        CopyList(CitizenActions, source.CitizenActions);
        CopyList(HeroActionTimeList, source.HeroActionTimeList);
        CitizenActionNumber = source.CitizenActionNumber;
        MotdOXA.Value = source.MotdOXA.Value;
        MotdViews.Value = source.MotdViews.Value;
        SessionInfo.CopyFrom(source.SessionInfo);
        ComplianceFlag.Value = source.ComplianceFlag.Value;
        CopyList(UsedValiditySignatures, source.UsedValiditySignatures);
        CopyList(UsedValiditySignatureTimestamps, source.UsedValiditySignatureTimestamps);
        TimestampCheckingMode.Value = source.TimestampCheckingMode.Value;
        Wallet.CopyFrom(source.Wallet);
        BuildingStorage.CopyFrom(source.BuildingStorage);
    }

    public void Dispose()
    {
        isDisposed = true;
        cityScore?.Dispose();
    }
}
