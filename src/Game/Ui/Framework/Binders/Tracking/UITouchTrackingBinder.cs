namespace Spirefold;

/// <summary>Counts clicks on the button that it is on.</summary>
public sealed class UITouchTrackingBinder : UITrackingBinder
{
    public override void OnGesture() => OnBind();
}
