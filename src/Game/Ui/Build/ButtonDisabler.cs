using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes a button deaf, and shows that it is.</summary>
public class ButtonDisabler : Component
{
    /// <summary>By default the graphic on the same object.</summary>
    [Authored] public Graphic? Target { get; set; }

    [Authored] public SceneObject? EnabledIndicator { get; set; }

    [Authored] public SceneObject? DisabledIndicator { get; set; }

    public void SetEnabled(bool enabled)
    {
        Target ??= SceneObject.Get<Graphic>();
        if (Target != null)
        {
            Target.TakesInput = enabled;
        }

        if (EnabledIndicator != null)
        {
            EnabledIndicator.Active = enabled;
        }

        if (DisabledIndicator != null)
        {
            DisabledIndicator.Active = !enabled;
        }
    }
}
