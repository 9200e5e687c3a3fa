using Spirefold.Engine;

namespace Spirefold;

/// <summary>The row of a <see cref="PlayerSwitch"/>.</summary>
public sealed class PlayerSwitchViewModel : ViewModelBase
{
    private PlayerSwitch? found;

    /// <summary>Which one, by its words.</summary>
    [Authored] public string Words { get; set; } = "";

    // A key turns it too.
    [Observe(ObserveFrequency.Frame)]
    public bool IsOn => found?.IsOn == true;

    public void Toggle() => Turn(!IsOn);

    public void Turn(bool value)
    {
        if (found is not null)
        {
            found.IsOn = value;
        }
    }

    protected override void OnStart()
    {
        found = PlayerSwitch.All.First(s => s.Words == Words);
        SetupObservableProperties();
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
