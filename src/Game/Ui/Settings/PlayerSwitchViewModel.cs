using Spirefold.Engine;

namespace Spirefold;

/// <summary>The row of a <see cref="PlayerSwitch"/>.</summary>
public sealed class PlayerSwitchViewModel : ViewModelBase
{
    /// <summary>Which one, by its words.</summary>
    [Authored] public string Words { get; set; } = "";

    // A key turns it too.
    [Observe(ObserveFrequency.Frame)]
    public bool IsOn => Switch?.IsOn == true;

    private PlayerSwitch? Switch => PlayerSwitch.All.FirstOrDefault(s => s.Words == Words);

    public void Turn(bool value)
    {
        if (Switch is { } found)
        {
            found.IsOn = value;
        }
    }

    protected override void OnStart()
    {
        SetupObservableProperties();
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
