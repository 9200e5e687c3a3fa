using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>One city of the player. Its saved parts stand in the order of the saved text.</summary>
public sealed partial class CityData : ISavedRecord
{
    private static readonly ProtoCity DefaultCity = new() { Width = 30, Height = 30 };

    public CityData()
    {
    }

    public CityData(object? serializedData, ProtoCity? protoCity)
    {
        ReadSaved(PlayerBlob.ToObject(serializedData));
        FillBoard((protoCity ?? DefaultCity).GetDimensions());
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
    [Saved("salt")] public int Salt { get; set; }

    [Saved("currencyperhour")] public SafeObservableDictionary<string, int> AverageCurrencyPerHour { get; } = [];

    [Saved("time")] public Observable<DateTimeOffset> LastBankTime { get; } = new();

    /// <summary>The board by tile index, empty cells included.</summary>
    [Saved("citytiles")] public ObservableDictionary<int, TileData> TileDict { get; } = [];

    /// <summary>Player ids by minigame id.</summary>
    [Saved("minigamehosts")] public Dictionary<string, long> MinigameHosts { get; } = [];

    /// <summary>By tile index. A change puts another list in its place.</summary>
    [Saved("visitd")] public ObservableDictionary<int, List<TileVisit>> VisitData { get; } = [];

    /// <summary>The week whose log of visits was read last, and how many of its characters.</summary>
    [Saved("visitw")] public int VisitWeek { get; set; }

    [Saved("visiti")] public int VisitIndex { get; set; }

    [Saved("landunlock", Counts = false)] public ObservableHashSet<string> UnlockedSubdivisions { get; } = [];

    [Saved("taptocollect")] public Dictionary<int, TapToCollectData> TapToCollect { get; } = [];

    public Random GetRNG() => new(Salt);

    public void RaiseTapToCollectModified(TapToCollectModification modification, int tileIndex = 0, string? currencyId = null, int amount = 0) =>
        TapToCollectModified?.Raise(handler => handler(TapToCollect, modification, tileIndex, currencyId, amount));

    /// <summary>Shares nothing that can change. Listeners hear of each tile that differs.</summary>
    public void CopyFrom(CityData source)
    {
        var hadCoins = TapToCollect.Count > 0;
        CopySaved(source);
        if (hadCoins || TapToCollect.Count > 0)
        {
            RaiseTapToCollectModified(TapToCollectModification.REFRESH);
        }
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }

    /// <summary>
    /// The text holds no empty cells; their seed is their place. Cells come in the order of a new city: a merge draws places by it, and the
    /// server, which has read the city at another time, has to draw the same.
    /// </summary>
    private void FillBoard(ProtoCity.CityDimensions board)
    {
        var stored = new Dictionary<int, TileData>(TileDict);
        TileDict.Clear();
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
