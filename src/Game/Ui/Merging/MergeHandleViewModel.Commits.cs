using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

// What the player decides becomes one transaction. Whatever the rules say to it, the board then shows the city as it is.
public sealed partial class MergeHandleViewModel
{
    // Five are as many as can be.
    private const int LargestGroup = 5;
    private const float LongestCommit = 2;

    /// <summary>Sets the building down: it moves, or comes to the city.</summary>
    public void DropButton()
    {
        if (TargetCoord != startCoord)
        {
            Track("move", null);
        }

        Apply((TargetCoord, Turned()));
    }

    /// <summary>Sets down a building that leaves the storage. The tray then offers the next.</summary>
    public void DropFromBuildingStorage()
    {
        BeginCommit();
        Track("store", null, building.id);
        var (placed, seat) = (Turned(), pins?.Seat);
        SoundSystem.RaiseAudio(PlanningController.BuildConfirm);
        Land(TargetCoord, building.id);
        SceneObject.Destroy();
        Plan.ClearPlanning();
        Plan.PlaceBuildingFromStorage(TargetCoord, placed, () => view.PlacedBuildingFromStorage(TargetCoord, seat));
    }

    /// <summary>The building changes places with the one below it.</summary>
    public void SwapButton()
    {
        var (held, other) = swap.Turn(TargetCoord);
        Track("swap", other.Id);
        Apply((TargetCoord, held), (new TileCoordinates(Origin), other));
    }

    /// <summary>Merges the group. Who could have five with a few more coins is asked first.</summary>
    public void MergeButton()
    {
        if (phase == Phase.Asking || !CanMerge())
        {
            return;
        }

        if (group.Targets.Count == LargestGroup || group.CannotAfford.Count == 0)
        {
            Merge();
            return;
        }

        phase = Phase.Asking;
        (isResting.Value, isHoveringAndCanMerge.Value, notIsHoveringAndCanMerge.Value) = (false, false, true);
        view.ConfirmMerge2(Merge);
    }

    /// <summary>Of all that it could merge with, the one that a player would expect: the nearest, or the nearest at a road when it has none itself.</summary>
    public TileCoordinates? FindPartner()
    {
        var home = new TileCoordinates(Origin);
        return view.MergeTargetIndices
            .OrderBy(i => IsOffRoad(Origin) && IsOffRoad(i))
            .ThenBy(i => (new TileCoordinates(i) - home).sqrMagnitude)
            .Select(static i => (TileCoordinates?)new TileCoordinates(i))
            .FirstOrDefault();
    }

    /// <summary>
    /// As many merge as the player was told a price for, however many are alike. The other one comes to where he pressed, unless only
    /// that one has a road.
    /// </summary>
    /// <param name="number">Two or five.</param>
    /// <param name="delay">Seconds in which the player sees with whom.</param>
    public void MergeWithNearest(int number, float delay)
    {
        phase = Phase.Called;

        // There is nothing left to choose from.
        notIsHoveringAndCanMerge.Value = false;
        this.After(delay, () =>
        {
            phase = Phase.Free;
            var home = new TileCoordinates(Origin);
            if (FindPartner() is { } partner
                && (number == LargestGroup ? group.FindAll(partner.index, home)
                    : IsOffRoad(Origin) && !IsOffRoad(partner.index) ? group.FindPair(Origin, partner)
                    : group.FindPair(partner.index, home)))
            {
                targetCoord = group.Destination;
                MergeButton();
            }
            else
            {
                // Its price may have risen since it was named.
                PlanningController.ShowCannotAfford();
                CancelButton();
            }
        });
    }

    /// <summary>Puts a building of the city into the storage; another one stays where it was.</summary>
    public void StoreButton()
    {
        if (!autoApply)
        {
            CancelButton();
            return;
        }

        if (phase != Phase.Free || !canStore.Value)
        {
            return;
        }

        BeginCommit();
        Track("store", null);
        SceneObject.Destroy();
        Plan.ClearPlanning();
        ShowDust(new TileCoordinates(Origin), Footprint);
        Store(Origin, static () => UIRootViewModel.Instance?.BuildingStoredFromInspect());
        view.OnApplyButton();
    }

    /// <summary>What stands in the way will go into the storage, as soon as the building comes down here.</summary>
    public void ClearButton()
    {
        if (phase != Phase.Free || !drop.Value.Verdict.Offers(DropTools.Clear))
        {
            return;
        }

        isResting.Value = false;
        cleared.UnionWith(judge.FindObstacles(Held));
        foreach (var origin in cleared)
        {
            TakeAway(new TileCoordinates(origin));
        }

        UpdateFootprints();
    }

    /// <summary>Puts it back, and leads to the land that the player can take.</summary>
    public void LandButton()
    {
        if (phase == Phase.Free && drop.Value.Verdict.Offers(DropTools.TakeLand) && Board.Land.FindOffer() is { } sign)
        {
            CancelButton();
            view.OnCloseButton();
            CameraMoves.ShowSign(sign);
        }
    }

    /// <summary>Nothing has happened.</summary>
    public void CancelButton()
    {
        if (IsCommitting)
        {
            view.ForgetWanted();
            return;
        }

        PutBack();
        leaning.Stop();
        SceneObject.Destroy();
        if (Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE)
        {
            Plan.RestorePlanningRoadAllMaterials?.Invoke();
            Board.RemoveAllEconomyDeltas?.Invoke(false);
            view.ClearStorageEntrySelection();
        }
        else
        {
            view.OnCloseButton();
        }
    }

    /// <summary>When the player can't pay for it, the building stays in the hand.</summary>
    private void Apply(params (TileCoordinates Place, TileData Building)[] settled)
    {
        BeginCommit();
        Array.ForEach(settled, static s => Plan.Set(s.Place, s.Building));
        if (view.OnApplyButton())
        {
            Array.ForEach(settled, s => Land(s.Place, s.Building.Id!));
            SceneObject.Destroy();
            return;
        }

        Plan.ClearPlanning();
        if (autoApply)
        {
            Plan.Erase(new TileCoordinates(Origin), doVfx: false);
        }

        swap.Forget();
        (phase, targetCoord) = (Phase.Free, TargetCoord);
        SpawnFootprint();
    }

    private void TakeAway(TileCoordinates place)
    {
        ShowDust(place, GameboardHelper.GetFootprint(Board.Get(place)!));
        Plan.Erase(place, doVfx: false);
    }

    /// <summary>What was to make way stays.</summary>
    private void PutBack()
    {
        if (cleared.Count > 0)
        {
            cleared.Clear();
            Plan.ClearPlanning();
        }
    }

    private static void Store(int origin, Action callback) => Plan.StoreBuilding(origin, KnowWhatIsStored(callback));

    /// <summary>What the player stores himself is nothing new to him, unless something else there is.</summary>
    internal static Action KnowWhatIsStored(Action callback)
    {
        var game = ModelRoot.Instance;
        var hadNews = HasNews();
        return () =>
        {
            if (!hadNews && HasNews())
            {
                game.TransactionProcessor.CommitAsync(new SetLastSeenStorage(game.TimeContext.UtcNow)).LogExceptions();
            }

            callback();
        };

        bool HasNews() => game.LocalPlayerInfo.Blob.BuildingStorage.GetCountSinceLastSeen() > 0;
    }

    /// <summary>The building comes down when what made way for it is in the storage.</summary>
    private void StoreObstacles(Action drop)
    {
        if (cleared.Count == 0)
        {
            drop();
            return;
        }

        (phase, isResting.Value) = (Phase.Committing, false);
        var left = cleared.Count;
        foreach (var origin in cleared.ToArray())
        {
            Store(origin, GoOn);
        }

        void GoOn()
        {
            left--;
            if (left > 0 || IsDestroyed)
            {
                return;
            }

            // The rules may have refused it.
            PutBack();
            phase = Phase.Free;
            UpdateFootprints();
            if (canConfirm.Value)
            {
                drop();
            }
        }
    }

    /// <summary>A marked partner that is tapped does what a drop on it would do. Where that asks something, a second tap says yes, too.</summary>
    private void MergeWith(TileCoordinates partner)
    {
        if (phase is Phase.Asking or Phase.Merging)
        {
            view.Want(partner);
            return;
        }

        if (phase != Phase.Free || !view.MergeTargetIndices.Contains(partner.index))
        {
            return;
        }

        var before = targetCoord;
        targetCoord = partner;
        UpdateFootprints();
        if (CanMerge() && !MergesAtOnce && before != partner)
        {
            motion.Aim(partner);
            ShowWhetherItMerges();
            pins?.ShowOutlook(Held, group);
            return;
        }

        if (CanMerge())
        {
            // Who taps leaves it to the game which of two goes to the other.
            if (autoApply && group is { Ordered.Count: 2, CannotAfford.Count: 0 } && IsOffRoad(partner.index) && !IsOffRoad(Origin))
            {
                group.FindPair(partner.index, new TileCoordinates(Origin));
                targetCoord = group.Destination;
            }

            MergeButton();
            return;
        }

        if (group.CannotAfford.Count > 0)
        {
            PlanningController.ShowCannotAfford();
        }

        targetCoord = before;
        UpdateFootprints();
    }

    /// <summary>The building as the player has turned it.</summary>
    internal TileData Turned()
    {
        var turned = Data!.Clone();
        turned.Rotation = rotation & 3;
        return turned;
    }

    private static bool IsOffRoad(int index) => CityEconomy.Instance.IsolatedBuildings.Contains(index);

    private void Track(string action, string? family, string? phylum = null) =>
        StatManager.TrackCount("game_action", building.GetZoneTrackingName(), phylum ?? Plan.LastTargetBuildingId, action, family, ModelRoot.Instance.CityScoreText, 1);

    private void Merge()
    {
        BeginCommit();
        phase = Phase.Merging;
        Track("merge", group.Targets.Count.ToString(CultureInfo.InvariantCulture), building.id);
        GuitarPick.Kill(SceneObject);
        if (Lot is { IsEmpty: false })
        {
            TakeAway(new TileCoordinates(MergesFrom));
        }

        GameComponent.Instance.StartRoutine(new MergeSequence(this, view, building, group).Play());
    }

    /// <summary>Dust flies where it comes down, and it shakes itself as soon as the city has it.</summary>
    private void Land(TileCoordinates place, string id)
    {
        ShowDust(place, Footprint);
        GameComponent.Instance.StartRoutine(GreetWhenItStands(place, id));
    }

    private void ShowDust(TileCoordinates place, Footprint footprint)
    {
        if (LandingEffectPrefab is { } dust)
        {
            BoardEffects.Show(dust, GameboardHelper.GetCenter(place, footprint));
        }
    }

    private static IEnumerator GreetWhenItStands(TileCoordinates place, string id)
    {
        for (var seconds = 0f; seconds < LongestCommit; seconds += Clock.Delta)
        {
            yield return null;
            if (Board.Get(place)?.Id == id && Board.GetBuilding?.Invoke(place) is { } stands && stands.SceneObject.ActiveInHierarchy)
            {
                stands.React();
                yield break;
            }
        }
    }

    private void BeginCommit()
    {
        phase = Phase.Committing;
        isResting.Value = false;
        leaning.Stop();
        footprint?.Remove();
        view.PrepareApply();
    }
}
