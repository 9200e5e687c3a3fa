using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lies otherwise while the window is higher than wide.</summary>
public abstract class ScreenShaped : Component
{
    protected override void OnEnable()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Screen.Resized -= Fit;

    protected abstract void Fit(bool isUpright);

    private void Fit() => Fit(Screen.IsPortrait);
}
