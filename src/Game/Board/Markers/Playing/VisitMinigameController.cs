using Spirefold.Engine;

namespace Spirefold;

/// <summary>For templates that are to start the host's game: a guest's first tap does, until it is armed again. Whoever places one hands it the visit.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class VisitMinigameController : Component, IPointerClickHandler
{
    public VisitController? Controller { get; set; }

    public bool CanTouch { get; set; }

    public void OnPointerClick(PointerEvent data)
    {
        if (CanTouch)
        {
            CanTouch = false;
            Controller?.PlayMinigame();
        }
    }
}
