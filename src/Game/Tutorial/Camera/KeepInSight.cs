using Spirefold.Engine;

namespace Spirefold;

/// <summary>Turns to the places that a lesson is about when the player has lost them, and looks on for a while.</summary>
/// <param name="patience">Seconds without a touch before the city turns.</param>
internal sealed class KeepInSight(float patience = 0.8f)
{
    private float quiet;

    /// <summary>Called each frame. As long as the player does something, the city is his.</summary>
    public void Watch(params IReadOnlyCollection<TileCoordinates> places)
    {
        quiet = Input.Touches.Length > 0 ? 0 : quiet + Clock.Delta;
        if (quiet > patience)
        {
            quiet = 0;
            if (!places.All(CameraMoves.IsInSight))
            {
                CameraMoves.Show(places);
            }
        }
    }
}
