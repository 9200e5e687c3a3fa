namespace TransactionSystem;

// What a drop would merge and what it costs. The build mode shows it, the rule finds it again.
public sealed partial class MergeTiles
{
    private const int kMaxTargets = 5;
    private const int kMinTargets = 2;

    /// <summary>
    /// The group that merges when the building at the origin is dropped on a tile: none, two or five connected finished
    /// buildings of its kind, the tile itself first. What only the wallet keeps out goes to <paramref name="cannotAfford"/>.
    /// </summary>
    /// <param name="restrictions">No other tile joins the group; null for any.</param>
    /// <param name="comer">A building that is still to come to the origin; null for the one that stands there.</param>
    public static void FindMergeTargets(
        IProtoDatabase protoDB,
        PlayerBlob blob,
        string? cityId,
        TileCoordinates origin,
        TileCoordinates coord,
        IReadOnlySet<int>? restrictions,
        HashSet<int> mergeTargets,
        List<int> orderedTargets,
        HashSet<int> cannotAfford,
        bool ignoreWallet,
        string? comer = null)
    {
        mergeTargets.Clear();
        orderedTargets.Clear();
        cannotAfford.Clear();
        if (origin == coord
            || restrictions?.Contains(coord.index) == false
            || !blob.Cities.TryGetValue(cityId ?? "", out var city)
            || !city.TileDict.TryGetValue(origin.index, out var dragged)
            || (comer ?? dragged.Id) is not { } buildingId
            || (comer is null && !Matches(city, origin.index, buildingId))
            || !Matches(city, coord.index, buildingId)
            || !CanMerge(protoDB, buildingId))
        {
            return;
        }

        CollectNeighbors(city, buildingId, coord.index, comer is null ? null : origin.index, restrictions, orderedTargets);
        if (orderedTargets.Count < kMaxTargets && !orderedTargets.Contains(origin.index))
        {
            orderedTargets.Add(origin.index);
        }

        KeepFirst(orderedTargets, orderedTargets.Count == kMaxTargets ? kMaxTargets : kMinTargets);
        KeepFirst(orderedTargets, GetTargetLimit(protoDB, blob, buildingId, ignoreWallet, out _, out _, comer is null ? null : dragged), cannotAfford);
        if (orderedTargets.Count > 0)
        {
            if (!orderedTargets.Contains(origin.index))
            {
                orderedTargets[^1] = origin.index;
            }

            cannotAfford.Remove(origin.index);
            cannotAfford.Remove(coord.index);
        }

        mergeTargets.UnionWith(orderedTargets);
    }

    /// <summary>How many buildings the wallet can merge, five, two or none, and the prices of that and of the next size.</summary>
    public static int GetTargetLimit(
        IProtoDatabase protoDB, PlayerBlob blob, string buildingId, bool ignoreWallet, out int mergeCost, out int nextMergeCost, TileData? lot = null)
    {
        var coins = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        var costOfTwo = GetMergeCost(protoDB, blob, buildingId, kMinTargets, lot);
        var costOfFive = GetMergeCost(protoDB, blob, buildingId, kMaxTargets, lot);
        (var limit, mergeCost, nextMergeCost) =
            ignoreWallet || coins.CanDeduct(costOfFive) ? (kMaxTargets, costOfFive, int.MaxValue)
            : coins.CanDeduct(costOfTwo) ? (kMinTargets, costOfTwo, costOfFive)
            : (0, 0, costOfTwo);
        return limit;
    }

    /// <summary>In coins. It grows with the city's score.</summary>
    /// <param name="lot">
    /// Where a stored building has yet to come to the city for it: when the price is due, that one counts, and what made way for it doesn't. Null when all
    /// stand in the city.
    /// </param>
    public static int GetMergeCost(IProtoDatabase protoDB, PlayerBlob blob, string tileId, int numTargets, TileData? lot = null)
    {
        var building = ProtoBuilding.Find(protoDB, tileId)!;
        var score = BattlePassTaskHelper.CalculateCityScore(protoDB, blob) + GetScoreOfComer(protoDB, building, lot);
        var threshold = ProtoCityScoreThreshold.ByScore(score, protoDB);
        return (numTargets * building.GetUpgradeCost(protoDB) / 2).PrettyScale(threshold?.MergeCostCoefficient ?? 1);
    }

    /// <summary>What the city's score wins: some rise, and the others make room for first ones of their kind.</summary>
    /// <param name="lot">As for the price.</param>
    public static int GetScoreGain(IProtoDatabase protoDB, string tileId, int numTargets, TileData? lot = null)
    {
        var building = ProtoBuilding.Find(protoDB, tileId)!;
        var (upgrade, first) = (building.GetUpgradeTo(protoDB), ProtoBuilding.GetCake(protoDB, building.ZoneData?.Type ?? ZoneType.HOME, 0));
        var risen = CountRisen(numTargets);
        return upgrade is null ? 0
            : (risen * upgrade.CityScore) + ((numTargets - risen) * (first?.CityScore ?? 0)) - (numTargets * building.CityScore) + GetScoreOfComer(protoDB, building, lot);
    }

    /// <summary>Whether buildings of a kind rise by being merged. Others grow by experience, or not at all.</summary>
    public static bool CanMerge(IProtoDatabase protoDB, string? buildingId) =>
        protoDB.GetDataByTypeAndId<ProtoBuilding>(buildingId ?? "")?.ConstructionData is
            { UpgradeTo.Length: > 0, UpgradeXp: <= 0, UpgradeXpProgression: BuildingXPProgression.NONE };

    /// <summary>The buildings of a kind that stand side by side from a tile on, as far as a merge can take them.</summary>
    public static IReadOnlyList<int> FindGroup(CityData city, string buildingId, int start)
    {
        var found = new List<int>();
        CollectNeighbors(city, buildingId, start, comer: null, restrictions: null, found);
        return found;
    }

    /// <summary>How many of a group become better. The others make room for first ones of their kind.</summary>
    public static int CountRisen(int numTargets) => numTargets == kMaxTargets ? 3 : 1;

    // It brings its own score, and what makes way takes its own along.
    private static int GetScoreOfComer(IProtoDatabase protoDB, ProtoBuilding building, TileData? lot) =>
        lot is null ? 0 : building.CityScore - ProtoBuilding.Find(protoDB, lot.Id)!.CityScore;

    private static bool Matches(CityData city, int index, string? buildingId) =>
        city.TileDict.TryGetValue(index, out var tile) && !tile.IsUnderConstruction && tile.Id == buildingId;

    // Breadth first. The order decides who rises and who is built anew; the server finds the same.
    private static void CollectNeighbors(CityData city, string buildingId, int start, int? comer, IReadOnlySet<int>? restrictions, List<int> found)
    {
        found.Add(start);
        for (var i = 0; i < found.Count; i++)
        {
            for (var side = 0; side < TileCoordinates.CardinalNeighborIndices.Count; side++)
            {
                var neighbor = found[i] + TileCoordinates.CardinalNeighborIndices[side];
                if (restrictions?.Contains(neighbor) != false && (neighbor == comer || Matches(city, neighbor, buildingId)) && !found.Contains(neighbor))
                {
                    found.Add(neighbor);
                    if (found.Count == kMaxTargets)
                    {
                        return;
                    }
                }
            }
        }
    }

    private static void KeepFirst(List<int> targets, int count, HashSet<int>? removed = null)
    {
        while (targets.Count > count)
        {
            removed?.Add(targets[^1]);
            targets.RemoveAt(targets.Count - 1);
        }
    }
}
