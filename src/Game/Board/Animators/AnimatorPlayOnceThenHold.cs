using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets an introduction play only the first time in a run; later the object is shown as it is at its end.</summary>
public sealed class AnimatorPlayOnceThenHold : Component
{
    private static bool hasEnabled;

    [Authored]
    public Animator? MasterAnimator { get; set; }

    [Authored]
    public string HoldTrigger { get; set; } = "";

    /// <summary>Whether the introduction counts as seen.</summary>
    public static void SetEnabled(bool enabled) => hasEnabled = enabled;

    protected override void OnEnable()
    {
        if (hasEnabled)
        {
            MasterAnimator?.SetTrigger(HoldTrigger);
        }

        hasEnabled = true;
    }
}
