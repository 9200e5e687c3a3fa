using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// Merges two or five like buildings: some become the next of their chain, the others are built anew from its start.
/// </summary>
[ProtoContract]
public sealed partial class MergeTiles : TimeBasedTransaction
{
    private const string DiscoverySource = "merge_tiles";

    public MergeTiles()
    {
    }

    public MergeTiles(string? cityId, string? tileId, int origin, int destination, IReadOnlyCollection<int>? targets, DateTimeOffset timestamp)
        : base(timestamp)
    {
        (CityId, TileId, Origin, Dest) = (Required(cityId, "City Id is invalid!"), tileId, origin, destination);
        Targets = targets is { Count: >= 2 } ? [.. targets] : throw new ArgumentException("Merge Targets are invalid!");
    }

    [ProtoMember(3)] public string? CityId { get; set; }

    /// <summary>Id of the building that all targets are.</summary>
    [ProtoMember(4)] public string? TileId { get; set; }

    /// <summary>Packed index of the tile that was dragged.</summary>
    [ProtoMember(6)] public int Origin { get; set; }

    /// <summary>Packed index of the tile it was dropped on.</summary>
    [ProtoMember(7)] public int Dest { get; set; }

    /// <summary>Packed indices of the tiles that merge, in the order in which they were found.</summary>
    [ProtoMember(8)] public int[]? Targets { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(CityId).Append(TileId).Append(Origin).Append(Dest).Append(Targets).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city)
            || database.GetDataByTypeAndId<ProtoCity>(CityId!) is not { } cityRecord)
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        if (database.GetDataByTypeAndId<ProtoBuilding>(TileId ?? "") is not { ConstructionData.UpgradeTo.Length: > 0 } building
            || !IsStillTheGroup(database, blob, city))
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        var cost = GetMergeCost(database, blob, building.id, Targets!.Length);
        var coins = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        if (!coins.CanDeduct(cost))
        {
            return TaskifyResult(TransactionResultType.NotEnoughCurrency);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var granted = new List<ProtoGrantResult>();
        var upgradedCount = Replace(database, blob, city, cityRecord, building, granted);
        coins.DecrementAmount(
            cost, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionMerge, SourceType = TileId, SourceId = "merge_0" });
        BattlePassTaskHelper.Merge(database, blob, Timestamp, upgradedCount, TileId);
        CityScoreProgress.Report(database, blob, Timestamp);
        blob.IsDirty = true;
        return TaskifyResult(new MergeTilesResult { UpgradeGrantResults = [.. granted] });
    }

    // The wallet may have shrunk since the player saw the group.
    private bool IsStillTheGroup(IProtoDatabase database, PlayerBlob blob, CityData city)
    {
        var found = new List<int>();
        FindMergeTargets(
            database, blob, CityId, new TileCoordinates(Origin), new TileCoordinates(Dest), Targets.EmptyIfNull().ToHashSet(), [], found, [], ignoreWallet: false);
        return found.Count > 0 && found.SequenceEqual(Targets!) && city.TileDict[Dest].Id == TileId;
    }

    /// <summary>The first targets rise, the last are built anew. Returns how many rose.</summary>
    private int Replace(
        IProtoDatabase database, PlayerBlob blob, CityData city, ProtoCity cityRecord, ProtoBuilding building, List<ProtoGrantResult> granted)
    {
        var upgradedCount = CountRisen(Targets!.Length);
        var firstBonus = upgradedCount > 1 ? 2 : 1;
        var population = Targets.Sum(t => city.TileDict[t].Population);
        var upgrade = building.GetUpgradeTo(database)!;
        var cake = ProtoBuilding.GetCake(database, city.TileDict[Dest].ZoneType(database), 0)!;
        var isNewUpgrade = blob.AddDiscoveredId(database, building.ConstructionData.UpgradeTo!, DiscoverySource);
        var isNewCake = blob.AddDiscoveredId(database, cake.id, DiscoverySource);
        var relocation = MergeRelocation.TryCreate(database, blob, city, cityRecord, building, new TileCoordinates(Dest));

        for (var i = Targets.Length - 1; i >= upgradedCount; i--)
        {
            var tile = city.TileDict[Targets[i]].Clone();
            tile.Id = cake.id;
            tile.Population = database.GetSetting(Settings.StartingPopulationHomeStandard);
            tile.ConstructionTime = Timestamp.AddSeconds(
                (float)database.GetSetting(Settings.CakeConstructionBuildDelay) + building.ConstructionData.ConstructionSeconds);
            tile.Discovered = isNewCake;
            isNewCake &= !cake.ConstructionData.Celebrate;
            if (relocation is not null)
            {
                relocation.Rebuild(Targets[i], tile);
            }
            else
            {
                city.TileDict[Targets[i]] = tile;
            }
        }

        for (var i = upgradedCount - 1; i >= 0; i--)
        {
            var tile = city.TileDict[Targets[i]].Clone();
            tile.Id = building.ConstructionData.UpgradeTo;
            tile.Population = (population / upgradedCount) + (i == upgradedCount - 1 ? population % upgradedCount : 0);
            tile.Bonus = i >= firstBonus;
            tile.Merged = true;
            tile.Discovered = isNewUpgrade;
            isNewUpgrade &= !upgrade.ConstructionData.Celebrate;
            city.TileDict[Targets[i]] = tile;
            if (HasRoomForMysteryBox(database, city))
            {
                granted.AddRange(Grant(database, blob, building.ConstructionData.UpgradeGrants));
            }
        }

        return upgradedCount;
    }

    private static bool HasRoomForMysteryBox(IProtoDatabase database, CityData city)
    {
        int cap = database.GetSetting(Settings.MysteryBoxCap);
        if (cap <= 0)
        {
            return false;
        }

        // A few ids to compare with, in place of a look-up for each tile.
        var boxes = database.GetDataByType<ProtoBuilding>().Values
            .Where(static b => b.MysteryBox?.Timer > TimeSpan.Zero)
            .Select(static b => b.id)
            .ToArray();
        return city.TileDict.Values.Count(t => t.Offset == TileReference.O && boxes.Contains(t.Id)) < cap;
    }

    private List<ProtoGrantResult> Grant(IProtoDatabase database, PlayerBlob blob, ProtoGrantEntry[] grants)
    {
        var place = (CityId!, new TileCoordinates(Dest));
        var results = GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = new() }, Timestamp, place), grants);
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, results);
        return results;
    }
}
