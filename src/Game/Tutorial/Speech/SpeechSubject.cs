using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// What an advisor speaks of. Where it lies below the words or out of the window, the city glides once, so that it can be seen: also when it
/// has walked there. Who turns away from it is left alone, unless only the words hide it.
/// </summary>
/// <param name="id">An animal on open land, or a building.</param>
internal sealed class SpeechSubject(string id)
{
    private const float SecondsOfCalm = 0.8f;

    // In tiles.
    private const float SameView = 0.1f;
    private const float HeightOfSign = 1;

    private Vector3? seenFrom;
    private Vector3? shownFrom;
    private float quiet;

    /// <summary>The player has seen it, and looks at something else.</summary>
    public bool IsLeft { get; private set; }

    /// <summary>Called each frame of the lesson.</summary>
    public void Watch()
    {
        var isGliding = GameboardCameraSystem.Instance.IsGliding;
        var isCalm = Input.Touches.Length == 0 && !ToDoList.Busy && !isGliding;
        quiet = isCalm ? quiet + Clock.Delta : 0;
        if (!AdvisorToast.IsSpeaking || Find() is not { } place)
        {
            IsLeft = false;
            return;
        }

        var eye = UIContext.Instance.CityCamera!.Transform.Position;
        if (CameraMoves.IsInSight(place))
        {
            seenFrom = eye;
            IsLeft = false;
        }
        else if (!isGliding)
        {
            var isWanted = IsSame(seenFrom, eye) || IsBelowWords(place);
            IsLeft = seenFrom is not null && !isWanted;
            if (quiet > SecondsOfCalm && !IsSame(shownFrom, eye) && ((seenFrom ?? shownFrom) is null || isWanted))
            {
                shownFrom = eye;
                CameraMoves.Show(place);
            }
        }
    }

    private static bool IsBelowWords(TileCoordinates place)
    {
        var ground = new Vector3(place.x + 0.5f, 0, place.y + 0.5f);
        return AdvisorToast.Covers(ground) || AdvisorToast.Covers(ground with { Y = HeightOfSign });
    }

    private static bool IsSame(Vector3? one, Vector3 other) => one is { } eye && Vector3.Distance(eye, other) < SameView;

    private TileCoordinates? Find()
    {
        var board = GameboardModel.Instance;
        return board.CritterSystem.View?.GetWildernessCritter(id) is { } animal ? animal.Transform.ToTileCoordinates()
            : board.GetTilesById(id) is { Count: > 0 } tiles ? new TileCoordinates(tiles.First())
            : null;
    }
}
