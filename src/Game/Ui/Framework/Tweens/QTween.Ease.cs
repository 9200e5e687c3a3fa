namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>How a value gets from start to end. Templates store the numbers.</summary>
    public enum Ease
    {
        Linear,
        EaseOutQuad,
        EaseInQuad,
        EaseInOutQuad,
        EaseInCubic,
        EaseOutCubic,
        EaseInOutCubic,
        EaseOutSine,
        EaseInSine,
        EaseInOutSine,
        EaseInBack,
        EaseOutBack,
        EaseInOutBack,
        EaseSingleBounce,
        EaseInExpo,
        EaseOutExpo,
        EaseInOutExpo,
        EaseBezierCubic,
        EaseInElastic,
        EaseOutElastic,
        EaseInOutElastic,
        EaseInBounce,
        EaseOutBounce,
        EaseInOutBounce,
        EaseInCirc,
        EaseOutCirc,
        EaseInOutCirc,
        EaseInQuart,
        EaseOutQuart,
        EaseInOutQuart,
        EaseOutQuint,
        EaseInQuint,
        EaseInOutQuint,
    }
}
