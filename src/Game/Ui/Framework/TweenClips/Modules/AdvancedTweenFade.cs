using Spirefold.Engine;

namespace AdvancedTweenToolkit;

internal sealed class AdvancedTweenFade(AdvancedTween owner) : FloatModule<CanvasGroup>(owner, owner.CanvasGroupTargets)
{
    protected override float Get(CanvasGroup target) => target.Alpha;

    protected override void Set(CanvasGroup target, float value) => target.Alpha = value;
}
