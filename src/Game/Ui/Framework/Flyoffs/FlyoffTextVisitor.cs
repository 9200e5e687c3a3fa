using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The name of a player who came by. It may arrive while the text is shown.</summary>
public sealed class FlyoffTextVisitor : Flyoff
{
    private Observable<string>? visitorName;

    [Authored] public float ExtraTTLSeconds { get; set; } = 2;

    public LocalizerToken? GetVisitorName => visitorName is null ? null : GameHelper.TN(visitorName.Value);

    protected override float ExtraSeconds => ExtraTTLSeconds;

    public void Initialize(string locKey, long visitor)
    {
        visitorName = PlayerNameCache.Instance.GetPlayerName(visitor);
        visitorName.Changed += HandleNameChanged;
        Begin(locKey);
    }

    protected override void OnDestroy()
    {
        if (visitorName is not null)
        {
            visitorName.Changed -= HandleNameChanged;
        }

        base.OnDestroy();
    }

    private void HandleNameChanged(object? sender, EventArgs? e) => NotifyPropertyChanged(nameof(GetVisitorName));
}
