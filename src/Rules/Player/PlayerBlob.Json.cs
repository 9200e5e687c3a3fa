using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The saved text: one JSON object, which the game server reads and writes as well. Keys keep their order.</summary>
public partial class PlayerBlob
{
    public string SerializeAsLatestSupportedVersion() => Serialize(PlayerBlobType.Full, kLatestSupportedVersion);

    public string SerializeSummaryAsLatestSupportedVersion() => Serialize(PlayerBlobType.Summary, kLatestSupportedVersion);

    public string Serialize(PlayerBlobType type, long targetVersion)
    {
        var json = new JsonTextWriter();
        Serialize(json, type, targetVersion);
        return json.ToString();
    }

    public void Serialize(JsonTextWriter json, PlayerBlobType type, long targetVersion)
    {
        json.BeginObject();
        json.Key("Initialized").Value(Initialized);
        WriteDate(json.Key("InstallDate"), InstallDate.Value);
        json.Key("PlayerName").Value(PlayerName.Value);
        json.Key("Loc").Value(Locale.Value);
        WriteMap(json.Key("ProfileStats"), PlayerStats);
        if (type == PlayerBlobType.Summary)
        {
            WriteDate(json.Key("SessionTimestamp"), SessionInfo.SessionTimestamp.Value);
        }
        else if (type == PlayerBlobType.Full)
        {
            WriteProfile(json);
            WriteProgress(json);
            WriteSocial(json);
            Wallet.Serialize(json);
            BuildingStorage.Serialize(json);
        }

        json.Key("Ver").Value(targetVersion);
        WriteList(json.Key("UsedValiditySignatures"), UsedValiditySignatures);
        WriteEach(json.Key("UsedValiditySignatureTimestamps"), UsedValiditySignatureTimestamps, static (j, t) => j.Value(t));
        json.EndObject();
    }

    /// <summary>Replaces everything. With a patcher, an error leaves the blob as it was.</summary>
    public void Deserialize(string? blobAsString, bool throwIfBadJson)
    {
        if (Patcher is null)
        {
            Read(Parse(blobAsString, throwIfBadJson));
        }
        else
        {
            ReadAside(blobAsString, throwIfBadJson);
        }
    }

    // An error leaves the blob as it was.
    private void ReadAside(string? blobAsString, bool throwIfBadJson)
    {
        using var fresh = new PlayerBlob(ProtoDB, null);
        fresh.Deserialize(blobAsString, throwIfBadJson);
        Patcher?.PatchBlob(fresh);
        CopyFrom(fresh);
    }

    private static IReadOnlyDictionary<string, object?> Parse(string? text, bool throwIfBadJson)
    {
        if (text is null)
        {
            return ToObject(null);
        }

        object? json = null;
        try
        {
            // A text that goes on after its end lost a quote or bracket, and with it a part of the game.
            json = throwIfBadJson ? Json.DeserializeWhole(text) : Json.Deserialize(text);
        }
        catch (Exception exception) when (!throwIfBadJson)
        {
            Log<PlayerBlob>.Error(exception, "Error deserializing blob; clearing contents.");
        }

        return json is Dictionary<string, object?> || !throwIfBadJson ? ToObject(json) : throw new FormatException("Malformed JSON");
    }

    private static void WriteEach<T>(JsonTextWriter json, IEnumerable<T> list, Action<JsonTextWriter, T> write)
    {
        json.BeginArray();
        foreach (var item in list)
        {
            write(json, item);
        }

        json.EndArray();
    }

    private static void WriteEntries<T>(JsonTextWriter json, IEnumerable<KeyValuePair<string, T>> map, Action<JsonTextWriter, T> write)
    {
        json.BeginObject();
        foreach (var (key, value) in map)
        {
            write(json.Key(key), value);
        }

        json.EndObject();
    }

    private static void WriteEntries<T>(JsonTextWriter json, IEnumerable<KeyValuePair<long, T>> map, Action<JsonTextWriter, T> write)
    {
        json.BeginObject();
        foreach (var (key, value) in map)
        {
            write(json.Key(key), value);
        }

        json.EndObject();
    }

    private static void WriteContests(JsonTextWriter json, SafeObservableDictionary<int, int> contests)
    {
        json.BeginObject();
        foreach (var (number, value) in contests)
        {
            json.Key(number).Value(value);
        }

        json.EndObject();
    }

    private void WriteProfile(JsonTextWriter json)
    {
        WriteList(json.Key("CompletedFTUEs"), CompletedFTUEs);
        WriteList(json.Key("Discovered"), DiscoveredIds);
        WriteMap(json.Key("LootPacks"), LootPacks);
        WriteEntries(json.Key("MostRecentTransactionMap"), MostRecentTransactionMap, WriteDate);
        WriteMap(json.Key("LootTableDropCounts"), LootTableDropCounts);
        WriteMap(json.Key("LootTableRolls"), LootTableRolls);
        json.Key("LootTableDropSeed").Value(LootTableSeed.Value);
        WriteEntries(json.Key("AppRatingHistory"), AppRatingHistory, static (j, r) => r.Serialize(j));
        WriteMap(json.Key("Flags"), Flags);
        WriteEntries(json.Key("StoreEntryCooldowns"), StoreEntryCooldowns, WriteDate);
        WriteEach(json.Key("PurchaseIntents"), PurchaseIntents, static (j, i) => i.Serialize(j));
        WriteList(json.Key("PurchaseHistory"), PurchaseHistory);
        WriteDate(json.Key("LastPurchaseDate"), LastPurchaseDate.Value);
        json.Key("TotalPurchasesAmount").Value(TotalPurchasesAmount.Value);
        json.Key("ArePaymentsBlocked").Value(ArePaymentsBlocked.Value);
        json.Key("ComplianceFlag").Value(ComplianceFlag.Value);
        SessionInfo.Serialize(json);
        if (TimestampCheckingMode.Value != TransactionSystem.TimestampCheckingMode.EnableAll)
        {
            json.Key("TimestampCheckingMode").Value(TimestampCheckingMode.Value.ToString());
        }
    }

    private void WriteProgress(JsonTextWriter json)
    {
        WriteEntries(json.Key("Cities"), Cities, static (j, c) => c.Serialize(j));
        // The results have always been written as texts.
        WriteEntries(json.Key("minigames"), Minigames, static (j, results) => WriteEntries(j, results, static (r, value) => r.Value(value.Value.ToString(CultureInfo.InvariantCulture))));
        WriteEntries(json.Key("minigametimes"), LastMinigameTimes, WriteDate);
        WriteMap(json.Key("projects"), ProjectScheduleProgress);
        WriteEntries(json.Key("projectsn"), NewProjects, WriteDate);
        json.Key("CompletedQuest").Value(CompletedQuest.Value);
        json.Key("QuestProgress").Value(QuestProgress.Value);
        json.Key("popmile").Value(PopulationMilestoneIndex.Value);
        BattlePassSeasonData.Serialize(json.Key("BattlePass"));
    }

    private void WriteSocial(JsonTextWriter json)
    {
        WriteContests(json.Key("test3_rep"), Rep);
        WriteContests(json.Key("test3_rank"), LastSeenRank);
        json.Key("test3_contestAck").Value(ContestAck);
        WriteEach(json.Key("citizens"), Citizens, static (j, c) => c.Serialize(j));
        WriteEach(json.Key("citizenActions"), CitizenActions, static (j, a) => a.Serialize(j));
        WriteEach(json.Key("heroActionTimeList"), HeroActionTimeList, WriteDate);
        json.Key("citizenActionNumber").Value(CitizenActionNumber);
        json.Key("MotdOXA").Value(MotdOXA.Value);
        json.Key("MotdViews").Value(MotdViews.Value);
        json.Key("cityscore").Value(ExtraCityScore.Value);
        json.Key("VisitWeek").Value(VisitWeek);
        json.Key("VisitNum").Value(VisitNum);
        WriteEntries(json.Key("LastVisitTimes"), LastVisitTimes, WriteDate);
    }

    // Some collections leave out what they can't read, and for others that is an error: the rest of the game relies on them.
    private void Read(IReadOnlyDictionary<string, object?> json)
    {
        Version = ExtractLong(json, "Ver") ?? 0;
        Initialized = ExtractBool(json, "Initialized") ?? false;
        InstallDate.Value = ExtractDateTimeOffset(json, "InstallDate") ?? default;
        PlayerName.Value = ExtractString(json, "PlayerName");
        Locale.Value = ExtractString(json, "Loc");
        ReadNumbers(PlayerStats, "ProfileStats", ToInt32);
        ReadNumbers(LootPacks, "LootPacks", ToNonNullInt32);
        PopulateHashSet(json, CompletedFTUEs, "CompletedFTUEs");
        PopulateHashSet(json, DiscoveredIds, "Discovered");
        ReadDates(MostRecentTransactionMap, "MostRecentTransactionMap", ParseLong, skipBadOnes: true);
        PopulateDictionary(
            json, Cities, "Cities", static k => k, (id, city) => new CityData(city, ProtoDB.GetDataByTypeAndId<ProtoCity>(id)));
        ReadNumbers(ProjectScheduleProgress, "projects", ToNonNullInt32);
        ReadDates(NewProjects, "projectsn", static k => k, skipBadOnes: true);
        PopulateDictionary(json, Minigames, "minigames", static k => k, static (_, results) => ToObject(results)
            .ToDictionary(static r => r.Key, static r => new Observable<int>(ToInt32(r.Value))));
        ReadDates(LastMinigameTimes, "minigametimes", static k => k, skipBadOnes: true);
        CompletedQuest.Value = ExtractString(json, "CompletedQuest");
        QuestProgress.Value = ReadInt("QuestProgress");
        PopulationMilestoneIndex.Value = ReadInt("popmile");
        ReadNumbers(LootTableDropCounts, "LootTableDropCounts", ToInt32);
        ReadNumbers(LootTableRolls, "LootTableRolls", ToInt32);
        LootTableSeed.Value = ReadInt("LootTableDropSeed");
        ReadNumbers(Flags, "Flags", ToInt32);
        ReadDates(StoreEntryCooldowns, "StoreEntryCooldowns", static k => k, skipBadOnes: false);
        PopulateList(json, PurchaseIntents, "PurchaseIntents", ReadPurchaseIntent);
        PopulateList(json, PurchaseHistory, "PurchaseHistory", static t => ToText(t)!);
        LastPurchaseDate.Value = ExtractDateTimeOffset(json, "LastPurchaseDate") ?? default;
        TotalPurchasesAmount.Value = ReadInt("TotalPurchasesAmount");
        ArePaymentsBlocked.Value = ExtractBool(json, "ArePaymentsBlocked") ?? false;
        PopulateDictionary(json, AppRatingHistory, "AppRatingHistory", static k => k, static (_, v) => AppRatingData.Read(v));
        SessionInfo.Deserialize(json);
        ComplianceFlag.Value = ReadInt("ComplianceFlag");
        BattlePassSeasonData.Deserialize(json);
        PopulateDictionary(json, Rep, "test3_rep", ParseInt, static (_, v) => ToNonNullInt32(v));
        PopulateDictionary(json, LastSeenRank, "test3_rank", ParseInt, static (_, v) => ToNonNullInt32(v));
        ContestAck = ReadInt("test3_contestAck");
        PopulateList(json, Citizens, "citizens", static c => new CitizenData(c));
        PopulateList(json, CitizenActions, "citizenActions", static a => new CitizenActionData(a));
        PopulateList(json, HeroActionTimeList, "heroActionTimeList", static t => ObjectToDateTimeOffset("HeroActionTimeList", t) ?? default);
        CitizenActionNumber = ReadInt("citizenActionNumber");
        MotdOXA.Value = ExtractString(json, "MotdOXA");
        MotdViews.Value = ReadInt("MotdViews");
        ExtraCityScore.Value = ReadInt("cityscore");
        VisitWeek = ReadInt("VisitWeek");
        VisitNum = ReadInt("VisitNum");
        ReadDates(LastVisitTimes, "LastVisitTimes", ParseLong, skipBadOnes: true);
        TimestampCheckingMode.Value =
            Enum.TryParse<TimestampCheckingMode>(ExtractString(json, "TimestampCheckingMode"), out var mode) ? mode : default;
        PopulateList(json, UsedValiditySignatures, "UsedValiditySignatures", static t => ToText(t)!);
        PopulateList(json, UsedValiditySignatureTimestamps, "UsedValiditySignatureTimestamps", static t => ToInt64(t ?? throw new InvalidCastException()));
        Wallet.Deserialize(json);
        BuildingStorage.Deserialize(json);

        int ReadInt(string key) => ExtractInt(json, key) ?? 0;

        void ReadNumbers(IDictionary<string, int> into, string key, Func<object?, int> convert) =>
            PopulateDictionary(json, into, key, static k => k, (_, v) => convert(v));

        void ReadDates<TKey>(IDictionary<TKey, DateTimeOffset> into, string key, Func<string, TKey> convertKey, bool skipBadOnes) =>
            PopulateDictionary(json, into, key, convertKey, (_, v) => ObjectToDateTimeOffset(key, v) ?? default, skipBadOnes);
    }

    private static PurchaseIntent ReadPurchaseIntent(object? json)
    {
        var intent = new PurchaseIntent();
        intent.Deserialize((Dictionary<string, object?>)json!);
        return intent;
    }
}
