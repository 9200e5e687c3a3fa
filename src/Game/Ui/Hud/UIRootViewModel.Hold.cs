using System.Numerics;

namespace Spirefold;

// A ring closes around the finger that holds a building, until that comes off the ground.
public sealed partial class UIRootViewModel
{
    /// <summary>A tap is over by then, and shows no ring.</summary>
    private const float SecondsBeforeRing = 0.1f;

    public bool ShowHoldTool { get; set; } = true;

    public float GetHoldPercent => ShowHoldTool ? GameboardInputSystem.Instance.HoldPercent.Value : 0;

    public float GetHoldFill =>
        Math.Max(0, ((GameboardInputSystem.kHoldTime * GetHoldPercent) - SecondsBeforeRing) / (GameboardInputSystem.kHoldTime - SecondsBeforeRing));

    public float GetHoldAlpha => GetHoldFill >= 1 ? 0 : Math.Clamp(2 * GetHoldFill, 0, 1);

    /// <summary>On the canvas.</summary>
    public Vector2 GetHoldPosition
    {
        get
        {
            var place = UIContext.Instance.UICamera?.ScreenToWorld(new Vector3(GameboardInputSystem.Instance.HoldPoint, 0)) ?? Vector3.Zero;
            return new Vector2(place.X, place.Y);
        }
    }

    private void FollowHold(GameboardInputSystem input) => subscriptions.Follow(
        input.HoldPercent,
        () => Notify([nameof(GetHoldFill), nameof(GetHoldAlpha), nameof(GetHoldPosition)]));
}
