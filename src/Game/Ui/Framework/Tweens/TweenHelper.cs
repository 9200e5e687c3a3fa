using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Counts numbers and calls back later, in a sequence that the caller keeps: a new call ends what the sequence did before.
/// The end of the host ends it without a callback.
/// </summary>
public sealed class TweenHelper(SceneObject host)
{
    public void TweenFloat(
        ref QTween.Sequence? sequence,
        float targetValue,
        float currentValue,
        float duration,
        QTween.Ease easeType,
        Action<float>? callback,
        Action? complete = null)
    {
        Renew(ref sequence).Custom(
            host,
            targetValue,
            duration,
            (_, _) => currentValue,
            (_, from, to, ease, ratio) => callback?.Invoke(ease(from.Number, to.Number, ratio)),
            easeType,
            onEnd: _ =>
            {
                callback?.Invoke(targetValue);
                complete?.Invoke();
            });
    }

    public void LinearTweenFloat(
        ref QTween.Sequence? sequence,
        float targetValue,
        float currentValue,
        float duration,
        Action<float>? callback,
        Action? complete = null) =>
        TweenFloat(ref sequence, targetValue, currentValue, duration, QTween.Ease.Linear, callback, complete);

    public void CallbackLater(ref QTween.Sequence? sequence, float duration, Action? complete) =>
        LinearTweenFloat(ref sequence, 1, 0, duration, null, complete);

    private static QTween.Sequence Renew(ref QTween.Sequence? sequence)
    {
        sequence?.Reset();
        return sequence ??= QTween.CreateSequence();
    }
}
