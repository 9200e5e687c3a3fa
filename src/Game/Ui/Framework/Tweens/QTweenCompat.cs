/*
 * Gives each easing name a number by its place in the list; it holds data only, no logic.
 */
namespace Spirefold;

public static class QTweenCompat
{
    /// <summary>The numbers that older templates store.</summary>
    public enum EaseType
    {
        /// <summary>
        /// Values count up from 0 here by position, so EaseInQuad is 4 and AnimationCurve 31.
        /// Inserting, removing or reordering a name would change what the stored numbers mean.
        /// </summary>
        Linear,
        EaseInSine,
        EaseOutSine,
        EaseInOutSine,
        EaseInQuad,
        EaseOutQuad,
        EaseInOutQuad,
        EaseInCubic,
        EaseOutCubic,
        EaseInOutCubic,
        EaseInQuart,
        EaseOutQuart,
        EaseInOutQuart,
        EaseInQuint,
        EaseOutQuint,
        EaseInOutQuint,
        EaseInExpo,
        EaseOutExpo,
        EaseInOutExpo,
        EaseInCirc,
        EaseOutCirc,
        EaseInOutCirc,
        EaseInElastic,
        EaseOutElastic,
        EaseInOutElastic,
        EaseInBack,
        EaseOutBack,
        EaseInOutBack,
        EaseInBounce,
        EaseOutBounce,
        EaseInOutBounce,
        AnimationCurve,
        EaseInStrong,
        EaseOutStrong,
        EaseInOutStrong,
    }
}
