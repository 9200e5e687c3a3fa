using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets the player see through whatever stands between him and something that he looks at.</summary>
/// <param name="seenThrough">How little is left of it, up to 1 for nothing.</param>
/// <param name="ownSeenThrough">The same for the building that belongs to the scene; 0 when it stays as it is.</param>
internal sealed class ClearView(float seenThrough = 0.7f, float ownSeenThrough = 0)
{
    /// <summary>In tiles; no building is higher.</summary>
    private const float Tallest = 9;
    private const float Step = 0.25f;

    // Few fill their box up to its edges.
    private const float Edge = 0.07f;

    private HashSet<int> before = [];

    // Used by turns with the other, since this goes on each frame.
    private HashSet<int> found = [];
    private int? own;
    private float power;

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>Whether a building stands between the player and a point.</summary>
    public static bool IsHidden(Vector3 point) =>
        UIContext.Instance.CityCamera is { } camera && FindBefore([], [point], Vector3.Normalize(camera.Transform.Position - point) * Step, own: null).Count > 0;

    /// <summary>It moved, or the camera turned: others may stand in the way now.</summary>
    /// <param name="seen">What is not to be hidden.</param>
    /// <param name="towardsEye">The way from there to the player.</param>
    /// <param name="ownBuilding">The origin of the building that belongs to the scene.</param>
    public void Look(ReadOnlySpan<Vector3> seen, Vector3 towardsEye, int? ownBuilding = null)
    {
        var isOther = own != ownBuilding;
        own = ownBuilding;
        found.Clear();
        FindBefore(found, seen, Vector3.Normalize(towardsEye) * Step, ownSeenThrough > 0 ? null : own);
        foreach (var index in before)
        {
            if (!found.Contains(index))
            {
                Board.SeeThrough?.Invoke(index, 0);
            }
        }

        foreach (var index in found)
        {
            if (isOther || !before.Contains(index))
            {
                Show(index);
            }
        }

        (before, found) = (found, before);
    }

    /// <param name="newPower">From 0 to 1.</param>
    public void Show(float newPower)
    {
        if (power == newPower)
        {
            return;
        }

        power = newPower;
        foreach (var index in before)
        {
            Show(index);
        }
    }

    private void Show(int index) => Board.SeeThrough?.Invoke(index, power * (index == own ? ownSeenThrough : seenThrough));

    /// <summary>Follows the ways to the player's eye, and names all buildings that they lead through.</summary>
    private static HashSet<int> FindBefore(HashSet<int> found, ReadOnlySpan<Vector3> seen, Vector3 way, int? own)
    {
        foreach (var point in seen)
        {
            for (var place = point + way; way.Y > 0 && place.Y < Tallest; place += way)
            {
                var origin = Board.GetOriginIndex(new TileCoordinates((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)).index);
                if (origin != own && Board.GetBuilding?.Invoke(new TileCoordinates(origin))?.SceneObject.Get<BoxCollider>() is { } body && IsInside(body.Bounds, place))
                {
                    found.Add(origin);
                }
            }
        }

        return found;
    }

    private static bool IsInside(Bounds body, Vector3 place)
    {
        var way = Vector3.Abs(place - body.Center) - (body.Size / 2);
        return MathF.Max(way.X, MathF.Max(way.Y, way.Z)) < -Edge;
    }
}
