using System.Numerics;

namespace Spirefold;

/// <summary>The camera goes with somebody for a while. Then the city lies again as the player left it, unless he has moved it himself.</summary>
internal sealed class BorrowedView
{
    private const float GlideSeconds = 0.5f;

    /// <summary>In tiles. A finger that moves the city less has only tapped it.</summary>
    private const float LeastMove = 0.25f;

    private Vector2? before;

    // Where the camera comes to rest if nothing else moves it.
    private Vector2 rest;
    private bool isHeld;
    private bool isPlayers;

    /// <summary>The player wants to be led again. If the city has been moved since, he comes back to where he is now.</summary>
    public void Renew()
    {
        before = isPlayers || IsAwayFromRest(GameboardCameraSystem.Instance.FocusTarget) ? null : before;
        isPlayers = false;
    }

    /// <summary>Once a frame.</summary>
    /// <param name="place">Of the one whom the camera goes with; null when the player has seen enough of him.</param>
    public void Update(Vector2? place)
    {
        if (place is null && before is null)
        {
            return;
        }

        var camera = GameboardCameraSystem.Instance;
        if (camera.DrivingFocus)
        {
            rest = isHeld ? rest : camera.FocusPoint.Value;
            isHeld = true;
            isPlayers |= IsAwayFromRest(camera.FocusPoint.Value);
            return;
        }

        isHeld = false;
        if (place is { } goal)
        {
            if (!isPlayers && (before is null || rest != goal))
            {
                before ??= camera.FocusTarget;
                rest = goal;
                camera.LookAtMe(goal, GlideSeconds);
            }

            return;
        }

        // Something else may have drawn the camera away meanwhile.
        if (!isPlayers && !IsAwayFromRest(camera.FocusTarget))
        {
            camera.LookAtMe(before!.Value, GlideSeconds);
        }

        (before, isPlayers) = (null, false);
    }

    private bool IsAwayFromRest(Vector2 focus) => Vector2.Distance(focus, rest) > LeastMove;
}
