using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>A mystery box on the board.</summary>
internal sealed record MysteryBoxSite(PlayerBlob Blob, IProtoDatabase Database, CityData City, ProtoBuilding Building, TileData Tile)
{
    /// <summary>Says in the operation's log why there is none.</summary>
    public static TransactionResultType Find(OperationContext context, string? cityId, int tileIndex, string? buildingId, out MysteryBoxSite? site)
    {
        site = null;
        if (!context.TryOpenCity(cityId, out var database, out var blob, out var city))
        {
            return Refuse(context, TransactionResultType.UnknownCity, "CityId {0} is invalid. Unable to find ProtoBuilding.", cityId);
        }

        if (database.GetDataByTypeAndId<ProtoBuilding>(buildingId ?? "") is not { MysteryBox: not null } building)
        {
            return Refuse(context, "BuildingId {0} is invalid. Unable to find ProtoBuilding.", buildingId);
        }

        if (!city.TileDict.TryGetValue(tileIndex, out var tile))
        {
            return Refuse(context, "TileIndex {0} is invalid. Bad index.", tileIndex);
        }

        if (tile.Id != buildingId)
        {
            return Refuse(context, "TileIndex {0} is invalid. Incorrect BuildingId.", tileIndex);
        }

        if (tile.Offset != TileReference.O)
        {
            return Refuse(context, "TileIndex {0} is invalid. Not origin of building.", tileIndex);
        }

        site = new MysteryBoxSite(blob, database, city, building, tile);
        return TransactionResultType.Success;
    }

    public static TransactionResultType Refuse(OperationContext context, string reason, object? detail = null) =>
        Refuse(context, TransactionResultType.InvalidCityModification, reason, detail);

    /// <summary>Until the box opens by itself.</summary>
    public TimeSpan GetTimeRemaining(DateTimeOffset now) => TimeSpanUtils.Max(TimeSpan.Zero, Tile.CreatedAt + Building.MysteryBox!.Timer - now);

    private static TransactionResultType Refuse(OperationContext context, TransactionResultType type, string reason, object? detail)
    {
        context.OperationLog.AppendLineFormat(LogLevel.Error, reason, detail);
        return type;
    }
}
