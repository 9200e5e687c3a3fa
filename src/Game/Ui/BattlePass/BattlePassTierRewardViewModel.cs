using Plugins.Game.GrantHelpers;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A reward on the way through the season. What can be taken is taken with a tap; anything else says what it is.</summary>
public sealed class BattlePassTierRewardViewModel : ViewModelBase
{
    private static readonly TextName GrownBy = new("BattlePass", "GrownBy");
    private static readonly TextName InTheCity = new("BattlePass", "InTheCity");
    private static readonly TextName InTheStore = new("BattlePass", "InTheStore");
    private static readonly TextName ReadyToBuild = new("BattlePass", "ReadyToBuild");
    private static readonly RecordName<ProtoStoreEntry> Coins = new("store_coins_purse");
    private static readonly RecordName<ProtoStoreEntry> Gems = new("store_cash_01999");

    private BattlePassDialogController? dialogController;
    private ProtoGrantEntry? grantEntry;
    private GrantPreviewDirect? grantPreviewDirect;
    private Action? onCollect;
    private bool isPremiumPurchased;
    private bool isPremiumReward;

    /// <summary>What the tooltips point to.</summary>
    [Authored] public Transform? PurchaseTooltipContainer { get; set; }

    [Authored] public Transform? InfoTooltipContainer { get; set; }

    public bool IsLocked { get; private set; }

    /// <summary>Points alone don't open it.</summary>
    public bool NeedsPass => IsLocked && isPremiumReward && !isPremiumPurchased;

    public bool IsCollectable { get; private set; }

    public bool IsCollected => IsInitialized && !IsLocked && !IsCollectable;

    /// <summary>Each reward can say what it is.</summary>
    public bool IsTooltipAvailable => true;

    /// <summary>It has just been taken.</summary>
    public bool ShouldPlayCollectVfx { get; private set; }

    public string? GrantType => grantEntry?.GrantType.ToString();

    public string? SpriteName => grantPreviewDirect?.Icon;

    public string? GrantName => grantPreviewDirect is { } preview ? GameHelper.NameOf(preview.Name, preview.Quantity) : null;

    /// <summary>Where to find what has just been taken. Money is seen to fly there.</summary>
    public string NewPlace => !ShouldPlayCollectVfx ? "" : grantEntry!.GrantType switch
    {
        ProtoGrantItemType.HeroCitizen => GameHelper.T(InTheCity),
        ProtoGrantItemType.LootPack => GameHelper.T(InTheStore),
        ProtoGrantItemType.Building => GameHelper.T(ReadyToBuild),
        _ => "",
    };

    public bool HasNewPlace => NewPlace.Length > 0;

    /// <summary>Cards of a hero are no heroes.</summary>
    public string? NameOfTaken => IsHero ? GameHelper.NameOf(grantPreviewDirect?.Name) : GrantName;

    /// <summary>A single thing needs no number.</summary>
    public string GrantQuantity => grantPreviewDirect is not { Quantity: > 1 and var quantity } || IsPaidShare ? "" : StorePanelEntryPreviewViewModel.TypeOf(grantPreviewDirect) switch
    {
        StorePanelEntryPreviewViewModel.GrantResultType.Currency => GameHelper.FormatNumber(quantity),
        _ when grantEntry!.GrantType == ProtoGrantItemType.BuildingXp => GameHelper.T(GrownBy, quantity),
        _ => $"x{quantity}",
    };

    /// <summary>A building that grows is shown as it will be.</summary>
    public string? BuildingId => grantEntry switch
    {
        { GrantType: ProtoGrantItemType.Building } => grantEntry.Id,
        { GrantType: ProtoGrantItemType.BuildingXp, Id: { } id } when ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(id) is { } building =>
            building.GetUpgradeTo(ModelRoot.Instance.ProtoDB)?.id ?? id,
        _ => null,
    };

    public bool IsBuilding => BuildingId is not null;

    public string? HeroCitizenId => grantEntry?.GrantType == ProtoGrantItemType.HeroCitizen ? grantEntry.Id : null;

    public bool IsHero => HeroCitizenId is not null;

    /// <summary>A crate, or a heap of money.</summary>
    public string ModelId => StorePanelEntryPreviewViewModel.TypeOf(grantPreviewDirect) switch
    {
        StorePanelEntryPreviewViewModel.GrantResultType.LootPack => grantEntry!.Id!,
        StorePanelEntryPreviewViewModel.GrantResultType.Currency => grantEntry!.Id == PlayerBlob.CurrencyCashId ? Gems : Coins,
        _ => "",
    };

    public bool HasModel => ModelId.Length > 0;

    // The purse grows, and what was paid doesn't.
    private bool IsPaidShare => IsCollected && grantEntry!.GrantType == ProtoGrantItemType.CurrencyPercentWallet;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassDialogController? controller, out bool locked, out bool collectable, out ProtoGrantEntry? grant, out Action? collect, out bool isPremium, out bool isSecondRow))
        {
            LogInvalidArguments();
            return;
        }

        var preview = GetGrantPreviewDirect(grant, LocalPlayerInfo.Instance.Blob);
        SceneObject.Active = StorePanelEntryPreviewViewModel.TypeOf(preview) != StorePanelEntryPreviewViewModel.GrantResultType.Unknown;
        if (!SceneObject.Active)
        {
            return;
        }

        base.Initialize(parent, models);
        (dialogController, onCollect, isPremiumPurchased, isPremiumReward) = (controller, collect, isPremium, isSecondRow);
        (IsLocked, IsCollectable, ShouldPlayCollectVfx) = (locked, collectable, false);
        var isOther = grantEntry != grant;
        (grantEntry, grantPreviewDirect) = (grant, preview);
        if (isOther)
        {
            NotifyAllPropertiesChanged();
        }
        else
        {
            NotifyState();
        }
    }

    public void Tap()
    {
        if (IsCollectable)
        {
            Collect();
        }
        else
        {
            ShowTooltip();
        }
    }

    /// <summary>It is shown as taken at once. A refusal, which may come at once too, takes that back.</summary>
    public void Collect()
    {
        (IsCollectable, ShouldPlayCollectVfx) = (false, true);
        NotifyState();
        onCollect?.Invoke();
    }

    public void ShowTooltip()
    {
        if (NeedsPass)
        {
            dialogController?.ShowPurchaseTooltip(this, PurchaseTooltipContainer ?? Transform);
        }
        else
        {
            dialogController?.ShowRewardInfoTooltip(this, grantPreviewDirect, InfoTooltipContainer ?? Transform);
        }
    }

    public static GrantPreviewDirect? GetGrantPreviewDirect(ProtoGrantEntry? grant, PlayerBlob blob) =>
        grant is null or { GrantType: ProtoGrantItemType.None } ? null : GrantPreview.FromGrant(grant, blob).FirstOrDefault() as GrantPreviewDirect;

    private void NotifyState()
    {
        NotifyPropertyChanged(nameof(IsLocked));
        NotifyPropertyChanged(nameof(NeedsPass));
        NotifyPropertyChanged(nameof(IsCollectable));
        NotifyPropertyChanged(nameof(IsCollected));
        NotifyPropertyChanged(nameof(GrantQuantity));
        NotifyPropertyChanged(nameof(ShouldPlayCollectVfx));
        NotifyPropertyChanged(nameof(NewPlace));
        NotifyPropertyChanged(nameof(HasNewPlace));
    }
}
