namespace Spirefold;

/// <summary>The parcels of the shown city: which tile belongs to which, and where signs offer the next ones.</summary>
public sealed partial class LandSubdivisionSystem
{
    private const int ShownSigns = 3;

    private readonly IProtoDatabase protoDB;
    private readonly ICityHost host;
    private readonly GameboardModel board;
    private readonly CityScoreMonitoringSystem cityScore;
    private int nextUnlockSign;

    internal LandSubdivisionSystem(IProtoDatabase protoDB, ICityHost host, GameboardModel board, CityScoreMonitoringSystem cityScore)
    {
        this.protoDB = protoDB;
        this.host = host;
        this.board = board;
        this.cityScore = cityScore;
    }

    /// <summary>A parcel whose sign stood on the board was unlocked.</summary>
    public event Action<string>? SubdivisionUnlock;

    /// <summary>A new sign stands here.</summary>
    public event Action<ProtoTileCoordinate>? SubdivisionVisualRefresh;

    public event Action<ProtoTileCoordinate[], SubdivisionVisualUpdate>? SubdivisionVisualChange;

    public enum SubdivisionVisualUpdate
    {
        /// <summary>A parcel's sign appeared: these are its tiles.</summary>
        AddBorder = 0,

        /// <summary>The sign here is now the one of the cheapest parcel.</summary>
        EnlargeScale = 1,
    }

    public static LandSubdivisionSystem Instance => GameboardModel.Instance.Land;

    /// <summary>Parcel ids by tile index.</summary>
    public Dictionary<int, string> IndexSubdivisionMap { get; } = [];

    /// <summary>Where the signs of the cheapest locked parcels stand.</summary>
    public HashSet<int> ActiveSigns { get; } = [];

    public HashSet<int> ActivePremiumSigns { get; } = [];

    /// <summary>Of land that the player doesn't want now. The game names it again when he comes back.</summary>
    public HashSet<int> RefusedSigns { get; } = [];

    private ProtoCity? City => protoDB.GetDataByTypeAndId<ProtoCity>(board.CityProtoDataId ?? "");

    // The player's own city of that id, also while another one's is shown.
    private CityData? LocalCity => host.LocalBlob.Cities.TryGetValue(board.CityId.Value ?? "", out var city) ? city : null;

    public static int CompareSubdivisionsByUnlockCost(ProtoSubdivision x, ProtoSubdivision y) => x.UnlockAmount.CompareTo(y.UnlockAmount);

    /// <summary>The later parcel has a tile that two of them list.</summary>
    public void OnGameboardInitialized()
    {
        IndexSubdivisionMap.Clear();
        foreach (var parcel in GetSubdivisions())
        {
            foreach (var tile in parcel.Tiles.EmptyIfNull())
            {
                IndexSubdivisionMap[tile.GetIndex()] = parcel.id;
            }
        }

        UpdateSigns();
    }

    /// <summary>Puts up the sign that follows. Premium signs are not replaced.</summary>
    public void OnSubdivisionUnlocked(string subdivisionId)
    {
        if (FindSign(ActiveSigns, subdivisionId) is { } sign)
        {
            SubdivisionUnlock?.Invoke(subdivisionId);
            ActiveSigns.Remove(sign);
            ShowNextSigns();
        }
        else if (FindSign(ActivePremiumSigns, subdivisionId) is { } premiumSign)
        {
            SubdivisionUnlock?.Invoke(subdivisionId);
            ActivePremiumSigns.Remove(premiumSign);
        }
    }

    /// <summary>Unlocks the parcel of a sign when the city score is high enough. Otherwise nothing happens.</summary>
    /// <param name="signCoord">Where the sign stands.</param>
    /// <param name="callback">Runs in any case, when it is known whether the land is the player's.</param>
    public void TryUnlockSubdivision(TileCoordinates signCoord, Action? callback = null)
    {
        if (IsActiveSign(signCoord) && LocalCity is not null && GetSubdivision(signCoord) is { } parcel && cityScore.CityScore.Value >= parcel.UnlockAmount)
        {
            UnlockSubdivision(new UnlockLandSubdivision(board.CityId.Value, parcel.id), callback).LogExceptions();
        }
        else
        {
            callback?.Invoke();
        }
    }

    public async Task UnlockSubdivision(Transaction transaction, Action? callback)
    {
        try
        {
            await host.CommitAsync(transaction);
        }
        finally
        {
            callback?.Invoke();
        }
    }

    public string? GetSubdivisionId(TileCoordinates coord) => IndexSubdivisionMap.GetValueOrDefault(coord.index);

    public ProtoSubdivision? GetSubdivision(TileCoordinates coord) => GetSubdivisionId(coord) is { } id ? GetSubdivision(id) : null;

    /// <summary>Null for a parcel of another city.</summary>
    public ProtoSubdivision? GetSubdivision(string subdivisionId) =>
        City?.Subdivisions?.Contains(subdivisionId) == true ? protoDB.GetDataByTypeAndId<ProtoSubdivision>(subdivisionId) : null;

    public IEnumerable<ProtoSubdivision> GetActiveSignSubdivisions() =>
        ActiveSigns.Select(i => GetSubdivision(new TileCoordinates(i))).OfType<ProtoSubdivision>();

    /// <summary>The sign of land that the player can take now; null when there is none.</summary>
    public TileCoordinates? FindOffer() => FindOffers().Cast<TileCoordinates?>().FirstOrDefault();

    /// <summary>The signs of all land that he can take now.</summary>
    public IEnumerable<TileCoordinates> FindOffers() => ActiveSigns.Concat(ActivePremiumSigns)
        .Select(static i => new TileCoordinates(i))
        .Where(sign => GetSubdivision(sign) is { } parcel && cityScore.CityScore.Value >= parcel.UnlockAmount);

    public bool IsCoordInSubdivision(TileCoordinates coord, string? areaId) => IsCoordInSubdivision(coord.index, areaId);

    public bool IsCoordInSubdivision(int index, string? areaId) => IndexSubdivisionMap.GetValueOrDefault(index) == areaId;

    public bool IsUnlocked(TileCoordinates coord) => IsUnlocked(coord.index);

    public bool IsUnlocked(int index) =>
        !IndexSubdivisionMap.TryGetValue(index, out var parcel) || LocalCity?.UnlockedSubdivisions.Contains(parcel) != false;

    public bool IsActiveSign(TileCoordinates coord) => ActiveSigns.Contains(coord.index) || ActivePremiumSigns.Contains(coord.index);

    /// <summary>Whether the sign is that of the cheapest locked parcel.</summary>
    public bool IsClosestUnlock(int index) => index == nextUnlockSign;

    /// <summary>Shows or hides the reach of a parcel while the player looks at its sign.</summary>
    public void OnInspect(TileCoordinates coord, bool entered)
    {
        if (IsActiveSign(coord) && GetSubdivision(coord) is { Tiles: { } tiles })
        {
            board.OnSubdivisionInspect?.Invoke(tiles, entered);
        }
    }

    private static int SignOf(ProtoSubdivision parcel) => parcel.SignCoordinate!.GetIndex();

    private int? FindSign(HashSet<int> signs, string subdivisionId) =>
        signs.Where(i => IsCoordInSubdivision(i, subdivisionId)).Select(static i => (int?)i).FirstOrDefault();

    private void UpdateSigns()
    {
        ActiveSigns.Clear();
        ActivePremiumSigns.Clear();
        if (board.Visiting)
        {
            return;
        }

        var score = cityScore.CityScore.Value;
        ActivePremiumSigns.UnionWith(GetLocked(SubdivisionType.Premium).Where(p => p.UnlockAmount < score).Select(SignOf));
        if (GetLocked(SubdivisionType.LockedCityScore) is [var cheapest, ..] parcels)
        {
            nextUnlockSign = SignOf(cheapest);
            ActiveSigns.UnionWith(parcels.Take(ShownSigns).Select(SignOf));
        }
    }

    private void ShowNextSigns()
    {
        if (GetLocked(SubdivisionType.LockedCityScore) is not [var cheapest, ..] parcels)
        {
            return;
        }

        nextUnlockSign = SignOf(cheapest);
        SubdivisionVisualChange?.Invoke([cheapest.SignCoordinate!], SubdivisionVisualUpdate.EnlargeScale);
        foreach (var parcel in parcels.Take(ShownSigns).Where(p => ActiveSigns.Add(SignOf(p))))
        {
            SubdivisionVisualRefresh?.Invoke(parcel.SignCoordinate!);
            SubdivisionVisualChange?.Invoke(parcel.Tiles.EmptyIfNull(), SubdivisionVisualUpdate.AddBorder);
        }
    }

    /// <summary>What the player's own city lacks of a kind, the cheapest first.</summary>
    private List<ProtoSubdivision> GetLocked(SubdivisionType type) => LocalCity is not { } city
        ? []
        : [.. GetSubdivisions().Where(p => p.LandType == type && !city.UnlockedSubdivisions.Contains(p.id)).OrderBy(static p => p.UnlockAmount)];

    private IEnumerable<ProtoSubdivision> GetSubdivisions() =>
        (City?.Subdivisions).EmptyIfNull().Select(protoDB.GetDataByTypeAndId<ProtoSubdivision>).OfType<ProtoSubdivision>();
}
