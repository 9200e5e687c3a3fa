namespace Spirefold;

/// <summary>For whom, when and why something is granted.</summary>
public sealed record GrantContext(
    PlayerBlob Player,
    TrackChangeFields TrackChangeFields,
    DateTimeOffset Now,
    (string CityId, TileCoordinates Tile)? Location = null,
    bool PaidCurrency = false,
    bool IgnoreCurrencyCap = false);
