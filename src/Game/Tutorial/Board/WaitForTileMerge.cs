using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player merges two buildings that the lesson names. Nothing else can be held meanwhile.</summary>
public sealed class WaitForTileMerge : ProtoActionController
{
    private const float SecondsAfterDrag = 0.5f;

    private SceneObject? gesture;
    private DelayedCall? showAgain;

    public override void Enter()
    {
        if (FindPlace(1) is not { } source || FindPlace(2) is not { } target || FindTargets(source, target) is not { Count: > 0 } targets)
        {
            Log<WaitForTileMerge>.Warn("There is nothing to merge between {0} and {1}.", GetString(1), GetString(2));
            IsComplete = true;
            return;
        }

        // Another building in the hand could neither be put down nor make way.
        (ToDoList.Controller as MergeController)?.TryClose();
        (QuestHints.MergeSource, QuestHints.MergeTargets) = (source.index, targets);

        // The camera knows the ground. A press on the roof is for the building itself.
        var building = GameboardModel.Instance.GetBuilding?.Invoke(source);
        Controller.AllowOnly(UIContext.Instance.CityCamera?.Transform, UIContext.Instance.DialogRoot1?.Transform, building?.Transform);
        Controller.watchInput += OnInput;
        BuildModeModel.Instance.OnMerge += OnMerge;
        MergeHandleViewModel.ShowHints = GetBool(3);
        gesture = Hints.SpawnGesture(GetString(0), Aim);
    }

    public override void Finish()
    {
        Controller.watchInput -= OnInput;
        Controller.enabledUI = null;
        BuildModeModel.Instance.OnMerge -= OnMerge;
        showAgain?.Cancel();
        gesture?.Destroy();
        MergeHandleViewModel.ShowHints = false;
        (QuestHints.MergeSource, QuestHints.MergeTargets) = (null, null);
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
    [
        new ValidateId<ProtoPrefab>("gesture"), new ValidateId<ProtoNamedCoordinate>("mergeSource"), new ValidateId<ProtoNamedCoordinate>("mergeTarget"),
        new ValidateBool("showHints"),
    ];

    /// <summary>None when they aren't alike any more, or can't be paid for: the player must not wait for that.</summary>
    private static HashSet<int> FindTargets(TileCoordinates source, TileCoordinates target)
    {
        HashSet<int> targets = [];
        var blob = LocalPlayerInfo.Instance.Blob;
        Find(ignoreWallet: false);
        if (targets.Count > 0)
        {
            Find(ignoreWallet: true);
        }

        return targets;

        void Find(bool ignoreWallet) =>
            MergeTiles.FindMergeTargets(Database, blob, GameboardModel.Instance.CityId.Value, source, target, null, targets, [], [], ignoreWallet);
    }

    private void Aim(QuestHint hint)
    {
        for (var i = 1; i < ArgumentCount; i++)
        {
            hint.PatchActions($"NamedCoord{i}", GetString(i)!);
        }
    }

    private void OnMerge() => IsComplete = true;

    // The hand is out of the way while the player drags, and then shows the rest of the way.
    private void OnInput(Type handler, SceneObject target)
    {
        if (gesture is null)
        {
            return;
        }

        if (MergeHandleViewModel.activeHandle is { IsResting: false })
        {
            showAgain?.Cancel();
            gesture.Active = false;
            showAgain = GameComponent.Instance.After(SecondsAfterDrag, () => gesture.Active = true);
        }
        else
        {
            Hints.Recalculate(gesture);
        }
    }
}
