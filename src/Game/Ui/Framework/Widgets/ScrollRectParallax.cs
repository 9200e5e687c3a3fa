using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves decorations between two places while a list scrolls.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ScrollRectParallax : Component
{
    [Authored] public ScrollView? _scrollRect;
    [Authored] public ParallaxTarget[] _parallaxTargets = [];

    public static void UpdateParallaxTarget(ParallaxTarget parallaxTarget, float t) =>
        parallaxTarget.Target.AnchoredPosition = Vector2.Lerp(parallaxTarget.Start, parallaxTarget.End, Math.Clamp(t, 0, 1));

    protected override void OnEnable() => _scrollRect?.Changed.Raised += HandleScrollRectValueChanged;

    protected override void OnDisable() => _scrollRect?.Changed.Raised -= HandleScrollRectValueChanged;

    private void HandleScrollRectValueChanged(Vector2 value)
    {
        foreach (var target in _parallaxTargets)
        {
            UpdateParallaxTarget(target, _scrollRect!.Horizontal ? value.X : value.Y);
        }
    }

    public sealed class ParallaxTarget
    {
        public CanvasRect Target = null!;

        /// <summary>Anchored positions at the beginning and at the end of the list.</summary>
        public Vector2 Start;
        public Vector2 End;
    }
}
