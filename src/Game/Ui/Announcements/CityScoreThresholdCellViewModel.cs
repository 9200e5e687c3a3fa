using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>One thing that a city score opens.</summary>
public sealed class CityScoreThresholdCellViewModel : ViewModelBase
{
    public string? LocPackage => (Parent as CityScoreThresholdViewModel)?.LocPackage;

    public string? LocKey => Models is [string key, ..] ? key : null;

    public LocalizerToken CityName => GameHelper.TN(PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }
}
