namespace Spirefold;

/// <summary>A button whose time hasn't come.</summary>
public sealed class ButtonDisablerAlways : ButtonDisabler
{
    protected override void OnStart() => SetEnabled(false);
}
