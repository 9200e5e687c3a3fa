using Spirefold.Engine;

namespace Spirefold;

// Who tries something that has to wait is told so: it shakes its head, and the advisor says again what comes first.
public sealed partial class FTUEController
{
    private const float ShakeSeconds = 0.4f;

    /// <summary>So soon after a reminder, Escape means the game.</summary>
    private const float SecondsToInsist = 4;

    private static readonly HashSet<int> NoTiles = [];

    private float remindedAt = float.MinValue;

    /// <summary>Nothing else takes input, but the player can look around in the city.</summary>
    public void AllowOnlyAndLook(params IEnumerable<Transform> parts)
    {
        AllowOnly([.. parts, UIContext.Instance.CityCamera?.Transform]);
        QuestHints.EnabledTiles = NoTiles;
    }

    /// <summary>Takes the limits of a step back.</summary>
    public void AllowAll() => (enabledUI, filterInput, QuestHints.EnabledTiles) = (null, null, null);

    private void OnRefused(SceneObject pressed)
    {
        if (enabledUI is not { Count: > 0 })
        {
            return;
        }

        if (pressed.GetAbove<BuildingViewModel>() is { } building)
        {
            building.Refuse();
        }
        else if (pressed.Get<BasicButton>() is not null)
        {
            GameComponent.Instance.StartRoutine(Animations.Shake(pressed.Transform, ShakeSeconds));
        }

        AdvisorToast.Repeat();
    }

    private static void OnTileRefused() => AdvisorToast.Repeat();

    /// <summary>False when there is nothing to say, or the player has heard it just now.</summary>
    private bool Remind()
    {
        if (Clock.Time - remindedAt < SecondsToInsist || !AdvisorToast.Repeat())
        {
            return false;
        }

        remindedAt = Clock.Time;
        return true;
    }
}
