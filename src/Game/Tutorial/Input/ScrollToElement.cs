/*
 * Moves a scroll view's content from where it is until the element's position meets the window's,
 * over the seconds of the second argument. Without an element or a scroll view around it, the step
 * completes at once.
 */
using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Scrolls the list around an element until that is in view.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class ScrollToElement : ProtoActionController
{
    public override void Enter() => StartRoutine(Scroll());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocator("locator"), new ValidateFloat("duration")];

    private IEnumerator Scroll()
    {
        if (new TransformLocator(GetString(0)).First is { } element
            && element.SceneObject.GetAbove<ScrollView>() is { Content: { Parent: { } window } content } view)
        {
            // The positions read below are only right once the layout has settled.
            Canvas.SettleLayout();
            var start = content.AnchoredPosition;
            var way = window.ToLocal(element.Position) - window.ToLocal(window.Position);
            // A direction in which the view doesn't scroll gets 0.
            var end = new Vector2(view.Horizontal ? start.X - way.X : 0, view.Vertical ? start.Y - way.Y : 0);
            for (var time = 0f; time < GetFloat(1);)
            {
                yield return null;
                time += Clock.Delta;
                var share = Math.Clamp(time / GetFloat(1), 0, 1);
                // Squaring makes it start slowly: after half the time a quarter of the way is
                // done.
                content.AnchoredPosition = Vector2.Lerp(start, end, share * share);
            }

            content.AnchoredPosition = end;
        }

        IsComplete = true;
    }
}
