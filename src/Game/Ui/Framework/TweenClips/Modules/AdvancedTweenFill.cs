using Spirefold.Engine;

namespace AdvancedTweenToolkit;

internal sealed class AdvancedTweenFill(AdvancedTween owner) : FloatModule<Image>(owner, owner.ImageTargets)
{
    protected override float Get(Image target) => target.FillAmount;

    protected override void Set(Image target, float value) => target.FillAmount = value;
}
