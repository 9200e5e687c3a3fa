using Spirefold.Engine;

namespace Spirefold;

/// <summary>Eases as older templates name them.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class EaseTypeExt
{
    private static readonly Dictionary<QTweenCompat.EaseType, QTween.Ease> Known = new()
    {
        [QTweenCompat.EaseType.Linear] = QTween.Ease.Linear,
        [QTweenCompat.EaseType.EaseInSine] = QTween.Ease.EaseInSine,
        [QTweenCompat.EaseType.EaseOutSine] = QTween.Ease.EaseOutSine,
        [QTweenCompat.EaseType.EaseInQuad] = QTween.Ease.EaseInQuad,
        [QTweenCompat.EaseType.EaseOutQuad] = QTween.Ease.EaseOutQuad,
        [QTweenCompat.EaseType.EaseInOutQuad] = QTween.Ease.EaseInOutQuad,
        [QTweenCompat.EaseType.EaseInCubic] = QTween.Ease.EaseInCubic,
        [QTweenCompat.EaseType.EaseOutCubic] = QTween.Ease.EaseOutCubic,
        [QTweenCompat.EaseType.EaseInOutCubic] = QTween.Ease.EaseInOutCubic,
        [QTweenCompat.EaseType.EaseInExpo] = QTween.Ease.EaseInExpo,
        [QTweenCompat.EaseType.EaseOutExpo] = QTween.Ease.EaseOutExpo,
        [QTweenCompat.EaseType.EaseInBack] = QTween.Ease.EaseInBack,
        [QTweenCompat.EaseType.EaseOutBack] = QTween.Ease.EaseOutBack,
        [QTweenCompat.EaseType.EaseOutBounce] = QTween.Ease.EaseSingleBounce,
    };

    public static QTween.Ease Convert(QTweenCompat.EaseType value)
    {
        if (Known.TryGetValue(value, out var ease))
        {
            return ease;
        }

        EngineConsole.Error($"obsolete and unknown EaseType={value}");
        return QTween.Ease.EaseOutExpo;
    }
}
