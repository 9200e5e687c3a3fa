using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>One city of the player.</summary>
public sealed class CityData : ISavedRecord
{
    private static readonly ProtoCity DefaultCity = new() { Width = 30, Height = 30 };

    public CityData()
    {
    }

    public CityData(object? serializedData, ProtoCity? protoCity)
    {
        var json = PlayerBlob.ToObject(serializedData);
        Salt = PlayerBlob.ExtractInt(json, "salt") ?? 0;
        LastBankTime.Value = PlayerBlob.ExtractDateTimeOffset(json, "time") ?? default;
        PlayerBlob.PopulateDictionary(json, AverageCurrencyPerHour, "currencyperhour", static k => k, static (_, v) => PlayerBlob.ToInt32(v));
        PopulateCityTiles(json, "citytiles", protoCity);
        PlayerBlob.PopulateDictionary(json, MinigameHosts, "minigamehosts", static k => k, static (_, v) => PlayerBlob.ToInt64(v));
        PlayerBlob.PopulateDictionary(json, VisitData, "visitd", PlayerBlob.ParseInt, static (_, v) => ReadVisits(v));
        VisitWeek = PlayerBlob.ExtractInt(json, "visitw") ?? 0;
        VisitIndex = PlayerBlob.ExtractInt(json, "visiti") ?? 0;
        PlayerBlob.PopulateHashSet(json, UnlockedSubdivisions, "landunlock");
        PlayerBlob.PopulateDictionary(json, TapToCollect, "taptocollect", PlayerBlob.ParseInt, static (_, v) => new TapToCollectData(v));
    }

    /// <summary>The coins to tap, what happened to them, and the tile, currency and amount concerned.</summary>
    public event Action<Dictionary<int, TapToCollectData>, TapToCollectModification, int, string?, int>? TapToCollectModified;

    public enum TapToCollectModification
    {
        REFRESH = 0,
        REMOVED = 1,
        SET = 2,
    }

    /// <summary>Seeds the city's own random numbers.</summary>
    public int Salt { get; set; }

    public Observable<DateTimeOffset> LastBankTime { get; } = new();

    public SafeObservableDictionary<string, int> AverageCurrencyPerHour { get; } = [];

    /// <summary>The board by tile index, empty cells included.</summary>
    public ObservableDictionary<int, TileData> TileDict { get; } = [];

    public Dictionary<int, TapToCollectData> TapToCollect { get; } = [];

    /// <summary>Player ids by minigame id.</summary>
    public Dictionary<string, long> MinigameHosts { get; } = [];

    public ObservableDictionary<int, List<TileVisit>> VisitData { get; } = [];

    /// <summary>The week whose log of visits was read last, and how many of its characters.</summary>
    public int VisitWeek { get; set; }

    public int VisitIndex { get; set; }

    public ObservableHashSet<string> UnlockedSubdivisions { get; } = [];

    public Random GetRNG() => new(Salt);

    public void RaiseTapToCollectModified(TapToCollectModification modification, int tileIndex = 0, string? currencyId = null, int amount = 0) =>
        TapToCollectModified?.Raise(handler => handler(TapToCollect, modification, tileIndex, currencyId, amount));

    /// <summary>Shares nothing that can change. Listeners hear of each tile that differs.</summary>
    public void CopyFrom(CityData source)
    {
        Salt = source.Salt;
        LastBankTime.Value = source.LastBankTime.Value;
        VisitWeek = source.VisitWeek;
        VisitIndex = source.VisitIndex;
        CopyEntries(AverageCurrencyPerHour, source.AverageCurrencyPerHour);
        CopyEntries(TileDict, source.TileDict);
        PlayerBlob.CopyDictionary(MinigameHosts, source.MinigameHosts);
        PlayerBlob.CopyDictionary(VisitData, source.VisitData.Select(static v =>
            KeyValuePair.Create(v.Key, v.Value.ConvertAll(static t => new TileVisit(t.Visitor, t.Data!)))));
        PlayerBlob.CopyHashSet(UnlockedSubdivisions, source.UnlockedSubdivisions);
        if (TapToCollect.Count > 0 || source.TapToCollect.Count > 0)
        {
            PlayerBlob.CopyDictionary(TapToCollect, source.TapToCollect.Select(static t => KeyValuePair.Create(t.Key, t.Value.Clone())));
            RaiseTapToCollectModified(TapToCollectModification.REFRESH);
        }
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key("salt").Value(Salt);
        PlayerBlob.WriteMap(json.Key("currencyperhour"), AverageCurrencyPerHour);
        PlayerBlob.WriteDate(json.Key("time"), LastBankTime.Value);
        json.Key("citytiles").BeginObject();
        foreach (var (index, tile) in TileDict)
        {
            if (!tile.IsEmpty)
            {
                tile.Serialize(json.Key(index));
            }
        }

        json.EndObject();
        json.Key("minigamehosts").BeginObject();
        foreach (var (minigame, host) in MinigameHosts)
        {
            json.Key(minigame).Value(host);
        }

        json.EndObject();
        json.Key("visitd").BeginObject();
        foreach (var (index, visits) in VisitData)
        {
            WriteVisits(json.Key(index), visits);
        }

        json.EndObject();
        json.Key("visitw").Value(VisitWeek);
        json.Key("visiti").Value(VisitIndex);
        PlayerBlob.WriteList(json.Key("landunlock"), UnlockedSubdivisions);
        json.Key("taptocollect").BeginObject();
        foreach (var (index, data) in TapToCollect)
        {
            data.Serialize(json.Key(index));
        }

        json.EndObject();
        json.EndObject();
    }

    private static void CopyEntries<TKey, TValue>(ObservableDictionary<TKey, TValue> to, ObservableDictionary<TKey, TValue> from)
        where TKey : notnull
    {
        foreach (var (key, value) in from)
        {
            to[key] = value;
        }

        if (to.Count > from.Count)
        {
            foreach (var key in to.Keys.Where(k => !from.ContainsKey(k)).ToList())
            {
                to.Remove(key);
            }
        }
    }

    private static void WriteVisits(JsonTextWriter json, List<TileVisit> visits)
    {
        json.BeginArray();
        foreach (var visit in visits)
        {
            if (visit.Visitor >= 1 && !string.IsNullOrEmpty(visit.Data))
            {
                visit.Serialize(json);
            }
        }

        json.EndArray();
    }

    // Maps of the board have room for its cells only, and another player's text may name any.
    private static int ParseTileIndex(string text) =>
        PlayerBlob.ParseInt(text) is var index && new TileCoordinates(index).IsOnBoard
            ? index
            : throw new FormatException("No board has such a tile.");

    private static List<TileVisit> ReadVisits(object? json) =>
        json is List<object?> visits ? visits.ConvertAll(static v => new TileVisit(v)) : [];

    // The text holds no empty cells. Their seed is their place, so they can be put back.
    /// <summary>
    /// Cells come in the order of a new city. A merge draws places by it, and the server, which has read the city at another time, has to
    /// draw the same.
    /// </summary>
    private void PopulateCityTiles(IReadOnlyDictionary<string, object?> json, string key, ProtoCity? protoCity)
    {
        var stored = new Dictionary<int, TileData>();
        PlayerBlob.PopulateDictionary(json, stored, key, ParseTileIndex, static (_, v) => new TileData(v));
        var board = (protoCity ?? DefaultCity).GetDimensions();
        for (var x = board.MinX; x <= board.MaxX; x++)
        {
            for (var z = board.MinZ; z <= board.MaxZ; z++)
            {
                var index = TileCoordinates.Index(x, z);
                TileDict[index] = stored.Remove(index, out var tile) ? tile : new TileData(TileData.EmptyId, index);
            }
        }

        foreach (var (index, tile) in stored)
        {
            TileDict[index] = tile;
        }
    }
}
