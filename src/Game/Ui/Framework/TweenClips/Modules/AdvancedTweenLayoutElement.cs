using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>One of the sizes that a layout gives; the least width unless another is named.</summary>
internal sealed class AdvancedTweenLayoutElement(AdvancedTween owner) : FloatModule<LayoutSize>(owner, owner.LayoutElementTargets)
{
    protected override float Get(LayoutSize target) => Owner.TargetPropertyType switch
    {
        AdvancedTween.PropertyType.MinHeight => target.MinHeight,
        AdvancedTween.PropertyType.PreferredWidth => target.PreferredWidth,
        AdvancedTween.PropertyType.PreferredHeight => target.PreferredHeight,
        AdvancedTween.PropertyType.FlexibleWidth => target.FlexibleWidth,
        AdvancedTween.PropertyType.FlexibleHeight => target.FlexibleHeight,
        _ => target.MinWidth,
    };

    protected override void Set(LayoutSize target, float value)
    {
        switch (Owner.TargetPropertyType)
        {
            case AdvancedTween.PropertyType.MinHeight:
                target.MinHeight = value;
                break;
            case AdvancedTween.PropertyType.PreferredWidth:
                target.PreferredWidth = value;
                break;
            case AdvancedTween.PropertyType.PreferredHeight:
                target.PreferredHeight = value;
                break;
            case AdvancedTween.PropertyType.FlexibleWidth:
                target.FlexibleWidth = value;
                break;
            case AdvancedTween.PropertyType.FlexibleHeight:
                target.FlexibleHeight = value;
                break;
            default:
                target.MinWidth = value;
                break;
        }
    }
}
