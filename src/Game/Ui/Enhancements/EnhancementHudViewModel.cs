namespace Spirefold;

/// <summary>Gives what lies below it a view model of its own, and says so once.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class EnhancementHudViewModel : ViewModelBase
{
    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
