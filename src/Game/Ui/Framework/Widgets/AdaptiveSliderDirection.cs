using Spirefold.Engine;

namespace Spirefold;

/// <summary>Stands a slider upright where its rectangle is narrow.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AdaptiveSliderDirection : Component
{
    /// <summary>The slider stands upright below this width to a height of 1.</summary>
    [Authored] public float AspectRatioThreshold = 1;

    /// <summary>The one on the same object, unless set.</summary>
    [Authored] public Slider? slider;

    private CanvasRect Rect => (CanvasRect)Transform;

    protected override void OnEnable()
    {
        Rect.Resized += Adapt;
        Adapt();
    }

    protected override void OnDisable() => Rect.Resized -= Adapt;

    private void Adapt()
    {
        slider ??= SceneObject.Get<Slider>();
        if (slider != null)
        {
            var isNarrow = Rect.Width < AspectRatioThreshold * Rect.Height;
            slider.Direction = isNarrow ? SliderDirection.BottomToTop : SliderDirection.LeftToRight;
        }
    }
}
