/*
 * Runs the same merge of five over and over on one city. Setup adds records and settings, lays out
 * the tiles by a fixed pattern, finds the group to merge and builds the transaction and its
 * context once. A listener on the tile dictionary stacks up the old values during a run, and
 * PutBack writes them back afterwards, so the next run finds the tiles as before. Putting back is
 * part of the measured time.
 */
using System.Reflection;
using BenchmarkDotNet.Attributes;
using Quarn.Qdk.Services.Common;
using Spirefold.Benchmarks.Player;
using TransactionSystem;

namespace Spirefold.Benchmarks.Transactions;

/// <summary>
/// A merge of five on a city of 3,600 tiles, half of them built on, that finds new places for what is rebuilt. Budget: 0.3 ms,
/// without the checksums that the processor takes.
/// </summary>
[MemoryDiagnoser]
public class MergeBenchmark
{
    private const string City = "city_1";

    private readonly PlayerBlob blob = FullCity.Create();
    private readonly int[] row = [.. Enumerable.Range(0, 5).Select(static x => TileCoordinates.Index(x, 0))];
    private readonly Stack<(int Index, TileData Tile)> replaced = [];
    private OperationContext context = null!;
    private MergeTiles merge = null!;

    [GlobalSetup]
    public void SetUp()
    {
        ((ProtoDatabase)blob.ProtoDB).LoadCustom(AddRecords);
        blob.CompletedFTUEs.Add("FTUEInitial7");
        blob.Wallet.GetCurrency("Coin").IncrementPaidAmount(1_000_000_000, null);
        var tiles = blob.Cities[City].TileDict;
        foreach (var index in tiles.Keys.ToList())
        {
            tiles[index] = new TileData(row.Contains(index) ? "House1" : PlanOf(new TileCoordinates(index)), index) { Population = 5 };
        }

        // Attached after the tiles are laid out, so the stack starts empty and a run adds just its
        // own changes.
        tiles.CollectionModified += (_, change) => replaced.Push((change.Key, change.OldValue!));
        var group = new List<int>();
        MergeTiles.FindMergeTargets(blob.ProtoDB, blob, City, new(row[0]), new(row[1]), null, [], group, [], ignoreWallet: true);
        merge = new MergeTiles(City, "House1", row[0], row[1], group, new DateTimeOffset(2030, 1, 1, 0, 0, 0, TimeSpan.Zero));
        context = new OperationContext(OperationType.Commit, new OperationLog(), CreateContext(), null, blob);
    }

    [Benchmark]
    public void MergeFive()
    {
        // A refusal comes back as a result; unchecked, the benchmark would time a merge that did
        // not happen.
        if (merge.ProcessAsync(context).Result is { ResultType: not TransactionResultType.Success } refusal)
        {
            throw new InvalidOperationException(refusal.ToString());
        }

        PutBack();
    }

    /// <summary>
    /// Repeats every four tiles in both directions, and the first matching arm wins: (4, 1) is a
    /// road although its y fits House2. The box needs the diagonal as well: (6, 6) gets one, (6, 2)
    /// stays empty.
    /// </summary>
    private static string PlanOf(TileCoordinates tile) => (tile.x & 3, tile.y & 3) switch
    {
        (0, _) => "Road",
        (_, 1) => "House2",
        (2, 2) when tile.x == tile.y => "Box",
        _ => TileData.EmptyId,
    };

    private static bool AddRecords(ProtoDatabase database)
    {
        database.Data[TileData.EmptyId] = new ProtoBuilding { Common = true, ZoneData = new() };
        database.Data["Road"] = new ProtoBuilding { Common = true, ZoneData = new() { Type = ZoneType.ROAD } };
        database.Data["Box"] = new ProtoBuilding { MysteryBox = new() { Timer = TimeSpan.FromHours(1) } };
        database.Data[City] = new ProtoCity { Width = 60, Height = 60, Subdivisions = [] };
        // Chains three levels: House0 has no predecessor, House1 costs 10 and stands between the
        // others, and House2 has no successor.
        for (var level = 0; level < 3; level++)
        {
            database.Data[$"House{level}"] = new ProtoBuilding
            {
                Common = true,
                ZoneData = new() { Type = ZoneType.HOME },
                ConstructionData = new()
                {
                    X = 1,
                    Z = 1,
                    Cost = 10 * level,
                    UpgradeFrom = level > 0 ? $"House{level - 1}" : null,
                    UpgradeTo = level < 2 ? $"House{level + 1}" : null,
                    UpgradeGrants = [new() { GrantType = ProtoGrantItemType.BuildingOnBoard, Id = "Box", Amount = 1 }],
                },
            };
        }

        foreach (var (name, value) in new[]
        {
            ("useMergeTilesHeatmap", "1"),
            ("mystery_box_cap", "5"),
            ("RB_Distance_Origin_HS", "-1"),
            ("RB_SameBuildingType_HS", "5"),
            ("RB_BlankNoRoad_HS", "-50"),
        })
        {
            database.Data[name] = new ProtoSetting(name, value);
        }

        return true;
    }

    private TransactionContext CreateContext() => new(
        new Observable<Pid>(new Pid(1)),
        new Observable<long>(),
        "1",
        blob.ProtoDB,
        null,
        new ProtoExpressionBaseEvalContext(null, blob, blob.ProtoDB),
        DispatchProxy.Create<IServiceLocator, NoServices>(),
        ClientServerType.Client,
        new FixedTimeContext());

    // Every change was announced once; putting it back announces another.
    private void PutBack()
    {
        var tiles = blob.Cities[City].TileDict;
        // The count is taken first, since the writes push again. Going from the newest change to
        // the oldest matters when a tile changed twice: for A to B to C the stack holds A, B; B is
        // written, then A, and the tile ends as it began.
        for (var count = replaced.Count; count > 0; count--)
        {
            var (index, tile) = replaced.Pop();
            tiles[index] = tile;
            // Drops the entry that the write above has just pushed; left in, it would be restored
            // next instead of the older change.
            replaced.Pop();
        }
    }

    /// <summary>
    /// Not sealed, because DispatchProxy.Create derives a class from it at run time.
    /// </summary>
    private class NoServices : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => null;
    }
}
