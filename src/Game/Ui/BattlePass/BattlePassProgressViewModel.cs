using Spirefold.Engine;

namespace Spirefold;

/// <summary>How far it is to the next step that has something for the player.</summary>
public sealed class BattlePassProgressViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private ProtoBattlePassTier[] tiers = [];
    private CurrencyData? points;

    /// <summary>Where points land.</summary>
    [Authored] public SceneObject? Sign { get; set; }

    public string ProgressText { get; private set; } = "";

    public float ProgressFill { get; private set; }

    public bool IsPremiumPurchased => SeasonPass.IsOwned;

    public bool IsSeasonProgressComplete => tiers is [.., var last] && points?.GetAmount() >= last.PointRequirement;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out ProtoBattlePassSeason? _, out ProtoBattlePassTier[]? steps, out CurrencyData? currency))
        {
            LogInvalidArguments();
            return;
        }

        subscriptions.Dispose();
        base.Initialize(parent, models);
        (tiers, points) = (steps, currency);
        var flags = LocalPlayerInfo.Instance.Blob.Flags;
        subscriptions.Add(() => currency.Changed += OnPointsChanged, () => currency.Changed -= OnPointsChanged);
        subscriptions.Add(() => flags.CollectionModified += OnFlagChanged, () => flags.CollectionModified -= OnFlagChanged);
        SetProgress(currency.GetAmount());
        NotifyAllPropertiesChanged();
    }

    public void SetProgress(int bppAmount)
    {
        var isKnown = BattlePassSeasonHelper.TryGetNextTierRewardProgress(tiers, bppAmount, SeasonPass.IsOwned, out _, out var progress, out var lower, out var upper);
        (ProgressText, ProgressFill) = isKnown ? ($"{bppAmount - lower}/{upper - lower}", progress) : ("0/0", 0);
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void OnPointsChanged(CurrencyDataEvent change)
    {
        SetProgress(change.AmountAfter);
        NotifyAllPropertiesChanged();
    }

    private void OnFlagChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs change)
    {
        if (change.Key == BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag)
        {
            SetProgress(points!.GetAmount());
            NotifyAllPropertiesChanged();
        }
    }
}
