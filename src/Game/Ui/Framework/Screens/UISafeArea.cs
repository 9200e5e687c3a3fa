using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Knows the part of the screen between the top and the bottom bar.</summary>
public sealed class UISafeArea : Component
{
    [Authored] public CanvasRect? UpperArea;
    [Authored] public CanvasRect? LowerArea;

    public enum Mode
    {
        HideNone = 0,

        /// <summary>The top bar is away, and leaves its place to the contents.</summary>
        HideTop = 1,
        HideBottom = 2,
    }

    /// <summary>The size, and the anchored position for anchors in the middle.</summary>
    public (Vector2 Size, Vector2 Position) GetSafeArea(Mode mode)
    {
        var own = (CanvasRect)Transform;
        var upper = mode == Mode.HideTop ? 0 : UpperArea!.Height;
        var lower = mode == Mode.HideBottom ? 0 : LowerArea!.Height;
        var unsafeWidth = Screen.Width - UIHelper.SafeArea().Width;
        return (own.SizeDelta - new Vector2(unsafeWidth, upper + lower), own.AnchoredPosition with { Y = (lower - upper) / 2 });
    }
}
