using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Spirefold;

// How plans and single gestures become transactions. Each callback runs when the commit is over, however it ended: whoever waits for it
// must not wait for ever.
public sealed partial class BuildModeModel
{
    private static readonly RecordName<ProtoSound> ParkLevelUp = new("ParkLevelUp");

    /// <summary>The rules refused a change. The board shows what is true again.</summary>
    public event Action<TransactionResultType>? OnRefused;

    /// <summary>A merge is over.</summary>
    public event Action? OnMerge;

    /// <summary>So many are over since the start.</summary>
    public int Merges { get; private set; }

    /// <summary>Commits the plan, and starts an empty one.</summary>
    public void ApplyPlanning(Action? callback)
    {
        var actions = new List<ModifyCityAction>();
        foreach (var (index, planned) in changes)
        {
            var tile = planned.ZoneType(protoDB) is ZoneType.HOLE or ZoneType.EMPTY ? EmptyTile(index) : planned;
            if (!AreTilesEqual(tile, board.Get(index)))
            {
                Paint(tile);
                actions.Add(new ModifyCityAction { Coord = new TileCoordinates(index), Data = tile });
            }
        }

        var shown = changes.Keys.ToArray();
        Init();
        if (actions.Count == 0)
        {
            callback?.Invoke();
            return;
        }

        Commit(now => new ModifyCity(now, board.CityId.Value, actions), callback, shown).LogExceptions();
    }

    /// <summary>Merges the group that a drop would merge.</summary>
    /// <param name="origin">The tile of the dragged building.</param>
    /// <param name="destination">Where it was dropped.</param>
    /// <param name="mergeTargets">The group.</param>
    /// <param name="callback">Runs at the end.</param>
    /// <param name="comer">
    /// A stored building that comes to the origin for that, since only what stands in the city merges. What stands there goes into the storage, and what the
    /// merge leaves there faces the same way. All of it happens, or nothing.
    /// </param>
    public void Merge(int origin, int destination, IReadOnlyList<int> mergeTargets, Action? callback, TileData? comer = null)
    {
        if (mergeTargets.Count > 0 && board.Get(mergeTargets[0]) is { Id: var buildingId })
        {
            MergeTiles(Act, mergeTargets, callback).LogExceptions();
        }

        Transaction Act(DateTimeOffset now)
        {
            var merge = new MergeTiles(board.CityId.Value, buildingId, origin, destination, [.. mergeTargets], now);
            if (comer is null)
            {
                return merge;
            }

            var lot = new TileCoordinates(origin);
            return new CompositeTransaction
            {
                Transactions = board.Get(origin) is { IsEmpty: false, Rotation: var rotation }
                    ? [Store(origin, now), Place(lot, new TileData(comer.Id!, origin) { Rotation = rotation }, now), merge]
                    : [Place(lot, comer, now), merge],
            };
        }
    }

    public void StoreBuilding(int origin, Action? callback)
    {
        if (board.Get(origin) is not null)
        {
            Commit(now => Store(origin, now), callback, [origin], freezeScore: false).LogExceptions();
        }
    }

    public void PlaceBuildingFromStorage(TileCoordinates destination, TileData tileData, Action? callback) =>
        Commit(now => Place(destination, tileData, now), callback, [destination.index]).LogExceptions();

    /// <summary>Paints a building. One that looks like that already is left alone.</summary>
    public void ChangeBuildingPalette(TileCoordinates coord, BuildingColorPalette palette)
    {
        if (palette.ProtoDataId is { Length: > 0 } id
            && board.Get(coord) is { } tile
            && tile.PaletteId != id
            && !(string.IsNullOrEmpty(tile.PaletteId) && IsDefaultPalette(coord, palette)))
        {
            Commit(now => new PaintBuilding(board.CityId.Value, coord.x, coord.y, id, now), null, [coord.index]).LogExceptions();
        }
    }

    /// <summary>Lets another critter live on a tile.</summary>
    public void ChangeBuildingCritter(TileCoordinates coord, ProtoCritter? critter)
    {
        if (critter is not null && board.Get(coord) is { } tile && tile.CritterId != critter.id)
        {
            var changed = tile.Clone();
            changed.CritterId = critter.id;
            Commit(
                now => new ModifyCity(now, board.CityId.Value, [new ModifyCityAction { Coord = coord, Data = changed }]), null, [coord.index]).LogExceptions();
        }
    }

    /// <summary>Takes the critter into the park on that tile.</summary>
    public void AddCritterXP(TileCoordinates coord, ProtoCritter? critter, bool updateCritterVisual)
    {
        if (critter is not null && board.Get(coord) is not null)
        {
            Commit(
                now => new CollectCritter(board.CityId.Value, coord.x, coord.y, critter.id, updateCritterVisual, now), null, [coord.index]).LogExceptions();
        }
    }

    public void UpgradeBuildingLevel(TileCoordinates coord, Action? callback) => UpgradeAndTell(coord, callback).LogExceptions();

    /// <summary>Raises a building that has gathered enough experience. Any of its tiles will do.</summary>
    public async Task<Result> UpgradeBuildingLevelAsync(TileCoordinates coord)
    {
        var origin = new TileCoordinates(board.GetOriginIndex(coord.index));
        if (board.Get(origin) is not { } tile)
        {
            return Result.Error("no_tile_data");
        }

        if (protoDB.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "") is not { } building)
        {
            return Result.Error("no_proto_data");
        }

        if (string.IsNullOrEmpty(building.ConstructionData.UpgradeTo))
        {
            return Result.Error("no_upgrade_to");
        }

        if (tile.Xp < building.ConstructionData.UpgradeXp)
        {
            return Result.Error("not_enough_xp");
        }

        host.PlaySound(ParkLevelUp);
        host.ShowUpgradeEffect(origin, FootprintOf(tile));
        await Commit(now => new UpgradeBuilding(board.CityId.Value, origin.x, origin.y, now), null, [origin.index]);
        return Result.Success();
    }

    private PlaceFromBuildingStorage Place(TileCoordinates destination, TileData building, DateTimeOffset now) =>
        new(board.CityId.Value, destination.index, building.Id, building.Rotation, now);

    private StoreBuilding Store(int origin, DateTimeOffset now) => new(board.CityId.Value, origin, board.Get(origin)!.Id, now);

    private async Task UpgradeAndTell(TileCoordinates coord, Action? callback)
    {
        try
        {
            (await UpgradeBuildingLevelAsync(coord)).DiscardErrors();
        }
        finally
        {
            callback?.Invoke();
        }
    }

    private async Task MergeTiles(Func<DateTimeOffset, Transaction> act, IReadOnlyList<int> mergeTargets, Action? callback)
    {
        try
        {
            var result = await Commit(act, null, mergeTargets);
            if (((result as CompositeTransactionResult)?.Results?[^1] ?? result) is MergeTilesResult { UpgradeGrantResults: { } granted })
            {
                TrackMysteryBoxes(granted);
            }
        }
        finally
        {
            Merges++;
            OnMerge?.Invoke();
            callback?.Invoke();
        }
    }

    /// <param name="act">What the player did.</param>
    /// <param name="callback">Runs at the end.</param>
    /// <param name="shown">Tiles that views still show as they were planned.</param>
    /// <param name="freezeScore">The shown score waits for the effects.</param>
    private async Task<TransactionResult?> Commit(Func<DateTimeOffset, Transaction> act, Action? callback, IReadOnlyList<int> shown, bool freezeScore = true)
    {
        if (freezeScore)
        {
            board.FreezeCityScore();
        }

        CommitResult? commit = null;
        try
        {
            commit = await board.BankThenCommitAsync(act);
            return commit.TransactionResult;
        }
        finally
        {
            if (commit is not { ResultType: CommitResultType.Success })
            {
                ShowTruth(commit, shown);
            }

            callback?.Invoke();
        }
    }

    private void ShowTruth(CommitResult? commit, IReadOnlyList<int> shown)
    {
        var results = (commit?.TransactionResult as CompositeTransactionResult)?.Results ?? [];
        var result = results.Find(static r => r.ResultType is not (TransactionResultType.Success or TransactionResultType.Reverted)) ?? commit?.TransactionResult;
        var reason = result?.ResultType ?? TransactionResultType.Exception;
        Log<BuildModeModel>.Warn("{0} was refused: {1}", commit?.Transaction, reason);
        foreach (var index in shown)
        {
            NotifyNeighborhoodChanged(index);
        }

        OnRefused?.Invoke(reason);
    }

    private bool IsDefaultPalette(TileCoordinates coord, BuildingColorPalette palette) =>
        board.GetBuilding?.Invoke(coord)?.SceneObject.GetBelow<MeshPainter>()?.DefaultPalette == palette;

    // A new site gets a colouring that suits its kind.
    private void Paint(TileData tile)
    {
        if (tile.IsUnderConstruction
            && ProtoBuilding.Find(protoDB, tile.Id)!.ZoneData is { } zone
            && host.PickPalette(zone.Type, zone.SubType) is { Length: > 0 } palette)
        {
            tile.PaletteId = palette;
        }
    }

    private void TrackMysteryBoxes(ProtoGrantResult[] granted)
    {
        foreach (var grant in granted.Where(static g => g.GrantType == ProtoGrantResult.Type.BuildingOnBoard))
        {
            if (ProtoBuilding.Find(protoDB, grant.Id)!.MysteryBox is { Timer: var timer })
            {
                StatManager.TrackCount("game_action", "mystery_box", "discover", grant.Id, null, host.CityScoreText, (int)Math.Round(timer.TotalMinutes));
            }
        }
    }
}
