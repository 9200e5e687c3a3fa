using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells at the top of the screen why nothing can merge with the held building, or how to, when the player has asked for that.</summary>
public sealed class MergeBarViewModel : ViewModelBase
{
    private static readonly TextName MaxLevel = new("Dialogs", "MaxLevel");
    private static readonly TextName NoPartner = new("Dialogs", "NoMergeTargets");
    private static readonly TextName WithShown = new("Dialogs", "MergeWithShown");

    private MergeModeViewModel? _viewModel;
    private float glow;

    /// <summary>Pulses a second.</summary>
    [Authored] public float GlowFrequency { get; set; } = 1;

    /// <summary>From 0 to 1 and back.</summary>
    public float GetGlow => glow;

    public bool HasText => Text.Length > 0;

    public string Text => _viewModel switch
    {
        { ShowCenterText: true, IsMaxLevel: true } => GameHelper.T(MaxLevel),
        { ShowCenterText: true, NoMergeTargets: true } => GameHelper.T(NoPartner),
        { IsMergeMode: true, ShowsPartners: true } => GameHelper.T(WithShown),
        _ => "",
    };

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        _viewModel = parent as MergeModeViewModel;
        if (_viewModel is not null)
        {
            _viewModel.PropertyChanged += (_, _) => NotifyAllPropertiesChanged();
        }

        NotifyAllPropertiesChanged();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(Glow());
    }

    private IEnumerator Glow()
    {
        for (var time = 0f; ; time += Clock.Delta)
        {
            var share = time * GlowFrequency % 1;
            SetProperty(ref glow, 4 * share * (1 - share), nameof(GetGlow));
            yield return null;
        }
    }
}
