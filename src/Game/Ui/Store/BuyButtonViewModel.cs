using System.Collections;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A button with a price. What costs money of the game is asked for twice: the first tap only arms it, until the player taps something else or leaves.
/// </summary>
[NeedsRect]
public sealed class BuyButtonViewModel : ViewModelBase
{
    public static readonly TimeSpan DelayBeforePopup = TimeSpan.FromSeconds(0.5);

    private static readonly TextName Price = new("Dialogs", "SpriteNum");

    private readonly Subscriptions subscriptions = new();
    private Config? config;
    private Routine? confirmTimer;
    private bool isArmed;
    private bool doubleTapShowing;

    [Authored] public AuthoredEvent OnOutOfCurrency { get; } = new();

    [Authored] public AuthoredEvent OnPurchase { get; } = new();

    public string Cost => config?.Rendered ?? "";

    public string? CurrencyId => config?.CurrencyId;

    public int CurrencyQuantity => config?.CurrencyQuantity ?? 0;

    public bool DoubleTapRequired => !string.IsNullOrEmpty(CurrencyId);

    /// <summary>The purse holds as much.</summary>
    public bool IsAffordable => !DoubleTapRequired || Wallet.CanDeduct(CurrencyQuantity);

    /// <summary>The player is asked to tap once more.</summary>
    public bool DoubleTapShowing { get => doubleTapShowing; private set => SetProperty(ref doubleTapShowing, value); }

    private CurrencyData Wallet => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(CurrencyId!);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (ValidateArguments(models, out Config? price))
        {
            config = price;
            Disarm();
            FollowPurse(LocalPlayerInfo.Instance.Blob.Wallet);
            NotifyAllPropertiesChanged();
        }
    }

    public void Tap()
    {
        if (config is null || (DoubleTapRequired && !(CanPay() && IsConfirmed())))
        {
            return;
        }

        OnPurchase.Raise();
    }

    protected override void OnUpdate()
    {
        if (isArmed && ((CanvasRect)Transform).IsPressedOutside())
        {
            Disarm();
        }
    }

    protected override void OnDisable()
    {
        Disarm();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        confirmTimer?.Stop();
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void FollowPurse(PlayerBlobWalletData purse)
    {
        subscriptions.Dispose();
        subscriptions.Add(() => purse.Changed += OnPurseChanged, () => purse.Changed -= OnPurseChanged);
        subscriptions.Add(() => DialogTween.Opening += OnScreenOpening, () => DialogTween.Opening -= OnScreenOpening);
        subscriptions.Add(() => DialogSimple.Opening += OnScreenOpening, () => DialogSimple.Opening -= OnScreenOpening);
    }

    private void OnPurseChanged(CurrencyDataEvent change) => NotifyPropertyChanged(nameof(IsAffordable));

    private void OnScreenOpening(DialogBase screen) => Disarm();

    private void Disarm()
    {
        confirmTimer?.Stop();
        isArmed = DoubleTapShowing = false;
    }

    private bool CanPay()
    {
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        if (Wallet.CanDeduct(CurrencyQuantity))
        {
            return true;
        }

        OnOutOfCurrency.Raise();
        if (!StoreEntryHelper.OfferMissing(CurrencyId!, CurrencyQuantity - Wallet.GetAmount()))
        {
            Log<BuyButtonViewModel>.Error("Unexpected currency type {0}", CurrencyId);
        }

        return false;
    }

    private bool IsConfirmed()
    {
        var isConfirmed = isArmed;
        Disarm();
        if (!isConfirmed)
        {
            isArmed = true;
            confirmTimer = StartRoutine(DoubleTapTimer());
        }

        return isConfirmed;
    }

    private IEnumerator DoubleTapTimer()
    {
        yield return Engine.Wait.Seconds((float)DelayBeforePopup.TotalSeconds);
        DoubleTapShowing = true;
    }

    /// <summary>What something costs: nothing, real money, or an amount of the game's own.</summary>
    public sealed class Config
    {
        public bool Free { get; init; }

        /// <summary>As the store writes it.</summary>
        public string? RealMoney { get; init; }

        public string? CurrencyId { get; init; }

        public int CurrencyQuantity { get; init; }

        public string Rendered
        {
            get
            {
                if (Free)
                {
                    return "Free";
                }

                if (!string.IsNullOrEmpty(RealMoney) || string.IsNullOrEmpty(CurrencyId))
                {
                    return RealMoney ?? "";
                }

                var sprite = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(CurrencyId)?.FontSprite;
                return GameHelper.T2(Price, "sprite", sprite is null ? "" : $"<sprite name=\"{sprite}\">", "num", GameHelper.FormatNumber(CurrencyQuantity));
            }
        }
    }
}
