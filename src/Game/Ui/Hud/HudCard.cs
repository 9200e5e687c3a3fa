using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card of the HUD. What shows over the city steps aside from it: below a counter, above a tool.</summary>
public sealed class HudCard : Component
{
    private const float Gap = 16;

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

    protected override void OnEnable() => cards.Value.Add(this);

    protected override void OnDisable() => cards.Value.Remove(this);
}
