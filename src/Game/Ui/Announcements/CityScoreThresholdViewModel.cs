using Spirefold.Engine;

namespace Spirefold;

/// <summary>A reached city score, or a message with one button.</summary>
public sealed class CityScoreThresholdViewModel : ViewModelBase
{
    private const string Dialogs = "Dialogs";

    private static readonly TextName DefaultButton = new(Dialogs, "FeatureUnlock_cta");
    private static readonly AssetName<Sprite> DefaultIcon = new("icon_shop_gold_06");

    private CityScoreThresholdController? threshold;
    private GenericForcedDialogController? message;

    public enum State
    {
        Features,
        LandExpansion,
        Generic,
    }

    public State GetState => threshold is not null ? State.Features : message is not null ? State.LandExpansion : State.Generic;

    public string LocPackage => threshold?.LocPackage ?? Dialogs;

    public string Title => threshold?.LocKey ?? message?.TitleKey ?? "";

    public string Description => message?.DescKey ?? "";

    public string CityScore => threshold?.CityScoreKey ?? "";

    public string Button => message?.ButtonKey ?? DefaultButton.Key;

    public string Icon => message?.Icon ?? DefaultIcon;

    public IEnumerable<string>? GetContents => threshold?.GetContents;

    public void Initialize(CityScoreThresholdController controller) => Initialize(controller, null);

    public void Initialize(GenericForcedDialogController controller) => Initialize(null, controller);

    public void CloseDialog() => _ = threshold?.OnBackButton() ?? message?.OnBackButton();

    private void Initialize(CityScoreThresholdController? threshold, GenericForcedDialogController? message)
    {
        (this.threshold, this.message) = (threshold, message);
        Initialize(null, Array.Empty<object?>());
        NotifyAllPropertiesChanged();
    }
}
