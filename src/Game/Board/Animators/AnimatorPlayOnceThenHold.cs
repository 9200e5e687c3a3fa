using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets an introduction play only the first time in a run; later the object is shown as it is at its end.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AnimatorPlayOnceThenHold : Component
{
    private static readonly PerHost<bool> HasEnabled = new();

    [Authored]
    public Animator? MasterAnimator { get; set; }

    [Authored]
    public string HoldTrigger { get; set; } = "";

    /// <summary>Whether the introduction counts as seen.</summary>
    public static void SetEnabled(bool enabled) => HasEnabled.Value = enabled;

    protected override void OnEnable()
    {
        if (HasEnabled.Value)
        {
            MasterAnimator?.SetTrigger(HoldTrigger);
        }

        HasEnabled.Value = true;
    }
}
