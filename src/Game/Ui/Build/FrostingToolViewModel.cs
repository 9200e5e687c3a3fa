namespace Spirefold;

/// <summary>The tools over a building that is held and rests. What they can do there, and what has to be said, is the verdict about its place.</summary>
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

    public bool CanClear => Offers(DropTools.Clear);

    /// <summary>There is new land to take for it.</summary>
    public bool CanTakeLand => Offers(DropTools.TakeLand);

    /// <summary>It can stand there, and nothing speaks against it.</summary>
    public bool SuitsPlace => CanConfirm && !HasWords;

    /// <summary>It can stand there, but the player is told what speaks against it.</summary>
    public bool IsPlaceDoubtful => CanConfirm && HasWords;

    /// <summary>There is a tool that settles it in this place, or a partner elsewhere.</summary>
    public bool CanSettle => CanConfirm || CanSwap || CanClear || Offers(DropTools.Partners);

    public string Words => mergeHandle?.Words ?? "";

    public bool HasWords => Words.Length > 0;

    /// <summary>The player decides.</summary>
    public bool HasAdvice => HasWords && CanSettle;

    public bool HasRefusal => HasWords && !CanSettle;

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
        Array.ForEach([canConfirm, canSwap, canRotate, canAfford, canStore, canCancel], state => subscriptions.Follow(state, NotifyAllPropertiesChanged));
        subscriptions.Follow(mergeHandle.drop, NotifyAllPropertiesChanged);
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

    private bool Offers(DropTools tool) => mergeHandle?.drop.Value.Verdict.Offers(tool) == true;
}
