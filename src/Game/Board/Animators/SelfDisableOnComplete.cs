using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hides its object some time after a clip has ended. Shown again, the clip plays from its start.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SelfDisableOnComplete : Component
{
    private const float End = 0.999f;

    private float? completeTime;

    [Authored]
    public ClipPlayer? ReferenceAnim { get; set; }

    [Authored]
    public string AnimName { get; set; } = "";

    [Authored]
    public float WaitforSec { get; set; }

    protected override void OnUpdate()
    {
        if (ReferenceAnim is not { } player)
        {
            return;
        }

        if (player.Current?.Name == AnimName && player.NormalizedTime >= End)
        {
            player.Rewind();
            player.Stop();
            completeTime = Clock.SinceSceneLoad;
        }

        if (Clock.SinceSceneLoad > completeTime + WaitforSec)
        {
            completeTime = null;
            player.Play(AnimName);
            SceneObject.Active = false;
        }
    }
}
