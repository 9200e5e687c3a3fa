namespace Spirefold;

/// <summary>The tools over a building that is held and rests. The handle says which of them can be used.</summary>
public sealed class FrostingToolViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private MergeHandleViewModel? mergeHandle;

    public bool CanConfirm => mergeHandle?.canConfirm.Value == true;

    public bool CanSwap => mergeHandle?.canSwap.Value == true;

    public bool CanRotate => mergeHandle?.canRotate.Value == true;

    public bool CanAfford => mergeHandle?.canAfford.Value == true;

    public bool CanStore => mergeHandle?.canStore.Value == true;

    public bool CanCancel => mergeHandle?.canCancel.Value == true;

    /// <summary>Nobody would come there.</summary>
    public bool HasNoRoad => mergeHandle?.hasNoRoad.Value == true;

    public bool HasNoRoom => mergeHandle?.hasNoRoom.Value == true;

    public bool CanClear => mergeHandle?.canClear.Value == true;

    public bool TakesLastWay => mergeHandle?.takesLastWay.Value == true;

    /// <summary>It can stand there, and nothing speaks against it.</summary>
    public bool SuitsPlace => CanConfirm && !HasNoRoad && !TakesLastWay;

    /// <summary>It can stand there, but the player is told what speaks against it.</summary>
    public bool IsPlaceDoubtful => CanConfirm && !SuitsPlace;

    /// <summary>There is a tool that settles it in this place.</summary>
    public bool CanSettle => CanConfirm || CanSwap || CanClear;

    /// <summary>There is new land to take for it.</summary>
    public bool CanTakeLand => HasNoRoom && mergeHandle!.CanTakeLand;

    public string RoomMissing => HasNoRoom ? mergeHandle!.RoomMissing : "";

    public string RoadMissing => HasNoRoad ? mergeHandle!.RoadMissing : "";

    /// <summary>Copies that are still stored, that in the hand among them.</summary>
    public int Copies => mergeHandle?.StoredCopies ?? 0;

    public bool HasCopies => Copies > 1;

    /// <summary>Pins are used again: what it followed before is forgotten.</summary>
    public void Initialize(
        MergeHandleViewModel mergeHandle,
        Observable<bool> canConfirm,
        Observable<bool> canSwap,
        Observable<bool> canRotate,
        Observable<bool> canAfford,
        Observable<bool> canStore,
        Observable<bool> canCancel)
    {
        subscriptions.Dispose();
        this.mergeHandle = mergeHandle;
        Initialize(null, null);
        Follow(canConfirm, nameof(CanConfirm), nameof(CanSettle), nameof(SuitsPlace), nameof(IsPlaceDoubtful));
        Follow(canSwap, nameof(CanSwap), nameof(CanSettle));
        Follow(canRotate, nameof(CanRotate));
        Follow(canAfford, nameof(CanAfford));
        Follow(canStore, nameof(CanStore));
        Follow(canCancel, nameof(CanCancel));
        Follow(mergeHandle.hasNoRoad, nameof(HasNoRoad), nameof(RoadMissing), nameof(SuitsPlace), nameof(IsPlaceDoubtful));
        Follow(mergeHandle.hasNoRoom, nameof(HasNoRoom), nameof(RoomMissing), nameof(CanTakeLand));
        Follow(mergeHandle.isOverLike, nameof(RoomMissing), nameof(CanTakeLand));
        Follow(mergeHandle.canClear, nameof(CanClear), nameof(CanSettle), nameof(RoomMissing));

        // Its new place may lack something else.
        Follow(mergeHandle.isResting, nameof(RoomMissing), nameof(RoadMissing), nameof(CanTakeLand));
        Follow(mergeHandle.takesLastWay, nameof(TakesLastWay), nameof(SuitsPlace), nameof(IsPlaceDoubtful));
        Follow(mergeHandle.missingCoins, nameof(RoomMissing));
        NotifyAllPropertiesChanged();
    }

    public void RotateButton() => mergeHandle?.RotateButton();

    public void CancelButton() => mergeHandle?.CancelButton();

    public void ClearButton() => mergeHandle?.ClearButton();

    public void LandButton() => mergeHandle?.LandButton();

    public void StoreButton() => mergeHandle?.StoreButton();

    public void ConfirmButton() => mergeHandle?.ConfirmButton();

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void Follow<T>(Observable<T> state, params string[] members) => subscriptions.Follow(state, () => Array.ForEach(members, NotifyPropertyChanged));
}
