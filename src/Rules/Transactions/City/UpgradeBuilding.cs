/*
 * Replaces a building with its upgraded form once its tile has earned enough experience. X and Z
 * are packed into a tile index, the tile there names the building, and the building's construction
 * data gives the price and the target. After the checks, a clone of the tile with the new id takes
 * the old one's place; then discoveries, battle pass and city score are told.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Upgrades a building that has the experience for it.</summary>
[ProtoContract]
public sealed partial class UpgradeBuilding : TimeBasedTransaction
{
    public UpgradeBuilding()
    {
    }

    public UpgradeBuilding(string? cityId, int x, int z, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, X, Z) = (Required(cityId, "City Id is invalid!"), x, z);

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(X).Append(Z).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        var index = TileCoordinates.Index(X, Z);
        var tile = city.TileDict[index];
        if (database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "") is not { ConstructionData: var construction } building)
        {
            return TaskifyResult(TransactionResultType.UnknownTileId);
        }

        // The pattern also fails on null, so `construction` can be read without a check after the
        // || and further down.
        if (construction is not { UpgradeXp: >= 1, UpgradeTo.Length: > 0 } || construction.UpgradeXpProgression == BuildingXPProgression.NONE)
        {
            return TaskifyResult(TransactionResultType.InvalidTileId);
        }

        // A named target may still have no building in this database.
        if (building.GetUpgradeTo(database) is not { } upgrade)
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        if (tile.Xp < construction.UpgradeXp)
        {
            return TaskifyResult(TransactionResultType.XPInvalidLevel);
        }

        VerifyAboveModifyBelowCheckpoint(context);

        // The other tiles of a large building keep the id that it was placed with: who asks what stands there asks the origin.
        var upgraded = tile.Clone();
        upgraded.Id = upgrade.id;
        // Surplus experience carries over: 130 earned at a price of 100 leaves 30, and exactly 100
        // leaves 0. The check above keeps this from falling below zero.
        upgraded.Xp = tile.Xp - construction.UpgradeXp;
        city.TileDict[index] = upgraded;
        blob.AddDiscoveredId(database, upgrade.id, "upgrade_building");
        // The task gets the id from before the upgrade, while the discovery above records the new
        // one.
        BattlePassTaskHelper.UpgradeBuilding(database, blob, Timestamp, 1, building.id);
        // Runs after the tile is replaced, so that the city it looks at already has the upgraded
        // building.
        CityScoreProgress.Report(database, blob, Timestamp);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
