using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The markers over buildings: coins to collect, and what else waits for a tap. A tile has one at most, of the first kind in the order that claims it.
/// Whatever changes only asks for a look at all of them, which comes once a frame at most.
/// </summary>
public sealed class BuildingGuitarPicks : IDisposable
{
    private readonly ModelRoot game;
    private readonly GameboardModel board;
    private readonly EconomyDeltaPicks economyDeltaPicks = new();
    private readonly MergeTargetPicks mergeTargetPicks = new();
    private readonly MergeHintPicks mergeHintPicks = new();
    private readonly IBuildingPickType[] buildingPickTypes;
    private readonly Dictionary<int, BuildingPick> buildingPicks = [];
    private readonly HashSet<int> handled = [];
    private bool shouldProcess = true;
    private bool shouldProcessNextFrame;
    private bool disposedValue;

    public BuildingGuitarPicks(ModelRoot game)
    {
        (this.game, board) = (game, game.GameboardModel);
        buildingPickTypes =
        [
            economyDeltaPicks, new VisitPicks(), new BuildingCollectPicks(), new LockedPicks(), new MinigamePicks(), new GivenHearts(), new MysteryBoxTimerPicks(),
            new BattlePassPicks(), mergeTargetPicks, mergeHintPicks, new ComplaintPicksIsolated(),
        ];
        Subscribe();
        OnGameboardInitialized();
    }

    /// <summary>Once a frame, after everything has moved.</summary>
    public void Update()
    {
        if (shouldProcess)
        {
            ProcessBuildingGuitarPicks();
        }

        shouldProcess |= shouldProcessNextFrame;
        shouldProcessNextFrame = false;
    }

    /// <summary>Offers a tap to the marker over a tile. True when it was meant for that.</summary>
    public bool HandleClick(TileCoordinates coord) => buildingPicks.TryGetValue(coord.index, out var pick) && pick.Type.HandleClick(pick.Target);

    /// <summary>The building on a tile is picked up, or drawn anew.</summary>
    public void HandleDismissPick(TileCoordinates coord)
    {
        if (buildingPicks.TryGetValue(coord.index, out var pick))
        {
            pick.Type.Dismiss(pick.Target);
        }
    }

    /// <summary>The building that complains is drawn anew.</summary>
    public void TryCloseComplaint(int index)
    {
        if (buildingPicks.TryGetValue(index, out var pick))
        {
            pick.Target.Get<ComplaintDataController>()?.OnClose();
        }
    }

    /// <summary>Buildings have changed: markers may be missing.</summary>
    public void CityViewUpdated() => Request();

    /// <summary>Ends the markers of changed earnings; with the flag, at once.</summary>
    public void RemoveAllEconomyDeltas(bool hard)
    {
        // A building that is carried along asks for it at each tile.
        if (economyDeltaPicks.picks.Count > 0)
        {
            economyDeltaPicks.picks.Clear();
        }

        if (!hard)
        {
            return;
        }

        foreach (var (index, _) in buildingPicks.Where(p => p.Value.Type == economyDeltaPicks).ToArray())
        {
            Remove(index);
        }
    }

    /// <summary>Lets all changed earnings play out. Their handles go with the next look.</summary>
    public void TriggerEconomyDeltaPicks()
    {
        foreach (var pick in buildingPicks.Values.Where(p => p.Type == economyDeltaPicks).ToArray())
        {
            pick.Target.Get<BuildingEffectDataController>()!.HandleClick(() => GuitarPick.Kill(pick.Target));
        }
    }

    public void Dispose()
    {
        if (!disposedValue)
        {
            disposedValue = true;
            Unsubscribe();
            mergeHintPicks.Dispose();
        }
    }

    private static void Discard(BuildingPick pick)
    {
        GuitarPick.Kill(pick.Target);
        pick.Target.Destroy();
    }

    private void Subscribe()
    {
        board.OnGameboardInitialized += OnGameboardInitialized;
        board.OnDismissPick = HandleDismissPick;
        board.RemoveAllEconomyDeltas = RemoveAllEconomyDeltas;
        board.AddEconomyDelta = economyDeltaPicks.SpawnPick;
        board.TriggerEconomyDelta = TriggerEconomyDeltaPicks;
        board.AddMergeTargetPick = AddMergeTargetPick;
        board.ClearMergeTargets = ClearMergeTargetPicks;
        board.TryCloseComplaint = TryCloseComplaint;
        board.VisitData.CollectionModified += Request;
        board.TapToCollectData.CollectionModified += Request;
        board.MinigameBuildings.CollectionModified += Request;
        board.MysteryBoxBuildings.CollectionModified += Request;
        board.BattlePassBuildings.CollectionModified += Request;
        board.OnEconomyCalculated += RequestNextFrame;
        board.OnSubdivisionUnlocked += Request;
        game.ProjectMonitoringSystem.OnProjectStatusChanged += Request;
        game.MinigameSystem.OnMinigameReady += Request;
        game.MinigameSystem.OnMinigamePlayed += Request;
        QuestHints.BlockMinigamePicks.Changed += Request;
        game.BuildModeModel.OnMerge += mergeHintPicks.StartHintCountdown;
        MergeHandleViewModel.CoinThresholdCrossed += HandleCoinsChanged;
        economyDeltaPicks.picks.CollectionModified += Request;
        mergeHintPicks.ShouldRecalculatePicks += Request;
        game.OuterToDoList.OnControllerChanged += Request;
    }

    private void Unsubscribe()
    {
        board.OnGameboardInitialized -= OnGameboardInitialized;
        board.OnDismissPick = null;
        board.RemoveAllEconomyDeltas = null;
        board.AddEconomyDelta = null;
        board.TriggerEconomyDelta = null;
        board.AddMergeTargetPick = null;
        board.ClearMergeTargets = null;
        board.TryCloseComplaint = null;
        board.VisitData.CollectionModified -= Request;
        board.TapToCollectData.CollectionModified -= Request;
        board.MinigameBuildings.CollectionModified -= Request;
        board.MysteryBoxBuildings.CollectionModified -= Request;
        board.BattlePassBuildings.CollectionModified -= Request;
        board.OnEconomyCalculated -= RequestNextFrame;
        board.OnSubdivisionUnlocked -= Request;
        game.ProjectMonitoringSystem.OnProjectStatusChanged -= Request;
        game.MinigameSystem.OnMinigameReady -= Request;
        game.MinigameSystem.OnMinigamePlayed -= Request;
        QuestHints.BlockMinigamePicks.Changed -= Request;
        game.BuildModeModel.OnMerge -= mergeHintPicks.StartHintCountdown;
        MergeHandleViewModel.CoinThresholdCrossed -= HandleCoinsChanged;
        game.OuterToDoList.OnControllerChanged -= Request;
    }

    private void Request() => shouldProcess = true;

    private void Request(string changedId) => Request();

    private void Request(object? sender, EventArgs? change) => Request();

    // Coins come in all the time, and only seldom make another merge possible.
    private void HandleCoinsChanged() => shouldProcess |= mergeTargetPicks.HasLimitChanged;

    // By then the new earnings are known everywhere.
    private void RequestNextFrame() => shouldProcessNextFrame = true;

    private void OnGameboardInitialized()
    {
        mergeHintPicks.StartHintCountdown();
        Request();
    }

    private void AddMergeTargetPick(int index)
    {
        mergeTargetPicks.AddTarget(index);
        Request();
    }

    private void ClearMergeTargetPicks()
    {
        mergeTargetPicks.ClearTargets();
        Request();
    }

    private void ProcessBuildingGuitarPicks()
    {
        shouldProcess = false;
        handled.Clear();
        foreach (var type in buildingPickTypes)
        {
            if (!type.CanSpawn)
            {
                continue;
            }

            foreach (var index in type.GetTileIndices().ToArray())
            {
                if (!handled.Contains(index) && Mark(type, index))
                {
                    handled.Add(index);
                }
            }
        }

        foreach (var index in buildingPicks.Keys.Where(i => !handled.Contains(i)).ToArray())
        {
            Remove(index);
        }
    }

    /// <summary>False leaves the tile to the kinds that follow.</summary>
    private bool Mark(IBuildingPickType type, int index)
    {
        if (!type.MarksLockedLand && !board.Land.IsUnlocked(index))
        {
            return true;
        }

        if (buildingPicks.TryGetValue(index, out var present))
        {
            if (present.Type == type)
            {
                type.UpdatePick(present.Target, index);
                return true;
            }

            Remove(index);
        }

        return TryFindPlace(type, index) is { } place && Spawn(type, index, place);
    }

    /// <summary>Over the middle of the building, as soon as that stands on the board.</summary>
    private Vector3? TryFindPlace(IBuildingPickType type, int index)
    {
        var coord = new TileCoordinates(index);
        if (board.Get(index) is not { } tile || ProtoBuilding.Find(game.ProtoDB, tile.Id) is not { } building)
        {
            Log<BuildingGuitarPicks>.Error("No TileData for target index {0}", index);
            return null;
        }

        if (board.GetBuilding?.Invoke(coord) is not { } view)
        {
            Log<BuildingGuitarPicks>.Debug("No view model for {0}", coord);
            return null;
        }

        if (view.BuildingData?.id != tile.Id)
        {
            Log<BuildingGuitarPicks>.Debug("view model id {0} != model id {1}", view.BuildingData?.id, tile.Id);
            return null;
        }

        var footprint = Footprint.Of(building, tile.Rotation);
        return new Vector3(coord.x + (footprint.Width * 0.5f), type.GetPickHeight(view), coord.y + (footprint.Depth * 0.5f));
    }

    private bool Spawn(IBuildingPickType type, int index, Vector3 place)
    {
        var handle = new SceneObject("BuildingPickHandle", game.UIContext.CityPlanning?.Transform.Parent?.SceneObject);
        handle.Transform.Position = place;
        type.AttachDataController(handle);
        buildingPicks[index] = new BuildingPick(handle, type);
        type.UpdatePick(handle, index);
        if (type.SpawnPickVisual(handle) is not { } pin)
        {
            return true;
        }

        if (ToDoList.Controller is VisitController visit)
        {
            pin.SetLayer(visit);
        }

        (pin.Owner, pin.Follow) = (handle, handle);
        pin.Place();
        return true;
    }

    private void Remove(int index)
    {
        if (buildingPicks.Remove(index, out var pick))
        {
            Discard(pick);
        }
    }

    /// <param name="Target">The handle, which the marker owns.</param>
    /// <param name="Type">The kind that made it.</param>
    private readonly record struct BuildingPick(SceneObject Target, IBuildingPickType Type);
}
