namespace Spirefold;

/// <summary>What a merge would do to the city's income. A better building earns more, but one at a lonely place has fewer visitors.</summary>
internal static class MergeOutlook
{
    /// <summary>Less than this share of the income isn't worth a word.</summary>
    private const float LeastShare = 0.001f;

    /// <summary>Coins an hour that the city would earn more, once all sites are finished; below 0 when it loses.</summary>
    /// <param name="targets">The group, in the order in which they rise.</param>
    public static int FindGain(IReadOnlyList<int> targets)
    {
        var (database, board) = (ModelRoot.Instance.ProtoDB, GameboardModel.Instance);
        var now = CityEconomy.Instance.Rates.GetValueOrDefault(PlayerBlob.CurrencyCoinId);
        var gain = FindIncome(database, FeatureMonitoringSystem.Instance, board, targets) - now;
        return MathF.Abs(gain) < now * LeastShare ? 0 : (int)gain;
    }

    internal static float FindIncome(IProtoDatabase database, FeatureMonitoringSystem features, ITileGetter tiles, IReadOnlyList<int> targets)
    {
        if (tiles.Get(targets[0]) is not { } target || ProtoBuilding.Find(database, target.Id) is not { ConstructionData.UpgradeTo: { } better, ZoneData.Type: var zone })
        {
            return 0;
        }

        var (risen, first) = (MergeTiles.CountRisen(targets.Count), ProtoBuilding.GetCake(database, zone, 0)!.id);
        return FindIncome(database, features, tiles, targets.Select((index, i) => KeyValuePair.Create(index, Become(tiles.Get(index)!, i < risen ? better : first))));
    }

    /// <summary>Coins an hour, if these tiles of the city were others.</summary>
    internal static float FindIncome(IEnumerable<KeyValuePair<int, TileData>> changes) =>
        FindIncome(ModelRoot.Instance.ProtoDB, FeatureMonitoringSystem.Instance, GameboardModel.Instance, changes);

    private static float FindIncome(IProtoDatabase database, FeatureMonitoringSystem features, ITileGetter tiles, IEnumerable<KeyValuePair<int, TileData>> changes)
    {
        var planned = new ChangedTileGetter(tiles);
        planned.Initialize(changes);
        var economy = new CityEconomy(database, features);
        economy.Recalculate(planned, doItLater: false);
        return economy.Rates.GetValueOrDefault(PlayerBlob.CurrencyCoinId);
    }

    private static TileData Become(TileData tile, string id) => new(id, tile.Seed) { Rotation = tile.Rotation };
}
