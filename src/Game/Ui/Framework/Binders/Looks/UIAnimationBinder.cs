using Spirefold.Engine;

namespace Spirefold;

/// <summary>Holds an object in one moment of a clip: progress, shown as movement.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIAnimationBinder : UIValueBinder
{
    /// <summary>By default the one on the same object.</summary>
    [Authored] public ClipPlayer? Target { get; set; }

    [Authored] public string AnimName { get; set; } = "";

    /// <summary>The value is a share of the clip, not seconds.</summary>
    [Authored] public bool NormalizedTime { get; set; }

    protected override void Show(object value)
    {
        Target ??= SceneObject.Get<ClipPlayer>();
        if (Target == null || value is not float moment || !Target.Play(AnimName))
        {
            return;
        }

        if (NormalizedTime)
        {
            Target.NormalizedTime = moment;
        }
        else
        {
            Target.Time = moment;
        }

        Target.Sample();
        Target.Stop();
    }
}
