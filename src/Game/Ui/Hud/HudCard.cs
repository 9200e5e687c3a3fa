using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card of the HUD. What shows over the city steps aside from it: below a counter, above a tool.</summary>
public sealed class HudCard : Component
{
    private const float Gap = 16;

    // By the way down.
    private const float LongestWayAside = 6;

    // Behind one card there may be another: upright they stand in two rows.
    private const int Rows = 2;

    private static readonly PerHost<List<HudCard>> cards = new(static () => []);

    /// <summary>What sticks out of its upper edge, such as a badge or a word over it.</summary>
    [Authored] public float Above { get; set; }

    /// <summary>How far up something has to go, so that no card covers it.</summary>
    /// <param name="low">Its lower left corner on the canvas.</param>
    /// <param name="high">Its upper right corner.</param>
    public static float FindWayOut(Vector3 low, Vector3 high)
    {
        var way = 0f;
        Span<Vector3> corners = stackalloc Vector3[4];
        for (var row = 0; row < Rows; row++)
        {
            foreach (var card in cards.Value)
            {
                ((CanvasRect)card.Transform).GetWorldCorners(corners);
                corners[2].Y += card.Above;
                if (low.X < corners[2].X && corners[0].X < high.X && low.Y + way < corners[2].Y && corners[0].Y < high.Y + way)
                {
                    way = corners[0].Y > UIContext.Instance.UICamera!.Transform.Position.Y ? corners[0].Y - Gap - high.Y : corners[2].Y + Gap - low.Y;
                }
            }
        }

        return way;
    }

    /// <summary>How far something that must be read has to move, so that it is on the screen and no card covers it. It goes aside rather than down over what it belongs to.</summary>
    /// <param name="low">Its lower left corner on the canvas.</param>
    /// <param name="high">Its upper right corner.</param>
    public static Vector3 FindRoom(Vector3 low, Vector3 high)
    {
        var camera = UIContext.Instance.UICamera!;
        var margin = new Vector3(Theme.Margin, Theme.Margin, 0);
        var (left, right) = (camera.ViewportToWorld(Vector3.Zero) + margin, camera.ViewportToWorld(Vector3.One) - margin);
        var way = new Vector3(Math.Max(0, left.X - low.X) + Math.Min(0, right.X - high.X), Math.Max(0, left.Y - low.Y) + Math.Min(0, right.Y - high.Y), 0);
        (low, high) = (low + way, high + way);
        var down = FindWayOut(low, high);
        if (down == 0)
        {
            return way;
        }

        float? aside = null;
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var card in cards.Value)
        {
            ((CanvasRect)card.Transform).GetWorldCorners(corners);
            Try(corners[0].X - Gap - high.X);
            Try(corners[2].X + Gap - low.X);
        }

        return way + (aside is { } step && MathF.Abs(step) < LongestWayAside * MathF.Abs(down) ? new Vector3(step, 0, 0) : new Vector3(0, down, 0));

        void Try(float step)
        {
            var shift = new Vector3(step, 0, 0);
            if (MathF.Abs(step) < MathF.Abs(aside ?? float.MaxValue) && low.X + step >= left.X && high.X + step <= right.X && FindWayOut(low + shift, high + shift) == 0)
            {
                aside = step;
            }
        }
    }

    protected override void OnEnable() => cards.Value.Add(this);

    protected override void OnDisable() => cards.Value.Remove(this);
}
