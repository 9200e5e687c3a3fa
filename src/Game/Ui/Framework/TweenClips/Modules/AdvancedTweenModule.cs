using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>What a tween moves, as up to four numbers for each target.</summary>
internal abstract class AdvancedTweenModule
{
    public abstract int TargetCount { get; }

    /// <summary>How far a random end may lie from the value.</summary>
    public virtual Vector4 Offset => default;

    public virtual bool CanBeRelative => true;

    /// <summary>Otherwise a run only counts once it has ended.</summary>
    public virtual bool ReportsProgress => true;

    public static AdvancedTweenModule? For(AdvancedTween tween) => tween.TweenType switch
    {
        AdvancedTween.Type.Move => new AdvancedTweenMove(tween),
        AdvancedTween.Type.Rotate => new AdvancedTweenRotate(tween),
        AdvancedTween.Type.Scale => new AdvancedTweenScale(tween),
        AdvancedTween.Type.Color => ForColor(tween),
        AdvancedTween.Type.Fade => new AdvancedTweenFade(tween),
        AdvancedTween.Type.Fill => new AdvancedTweenFill(tween),
        AdvancedTween.Type.Material when tween.TargetComponentType == AdvancedTween.TargetType.Image =>
            new AdvancedTweenMaterial<Image>(tween, tween.ImageTargets),
        AdvancedTween.Type.Material => new AdvancedTweenMaterial<Renderer>(tween, tween.RendererTargets),
        AdvancedTween.Type.Timer => new AdvancedTweenTimer(),
        AdvancedTween.Type.LayoutElement => new AdvancedTweenLayoutElement(tween),
        _ => null,
    };

    /// <summary>Without named targets it moves the clip's own object. False when there is nothing to move.</summary>
    public abstract bool FindTargets(SceneObject clipObject);

    public abstract Vector4 Read(int index);

    public abstract void Write(int index, Vector4 value);

    /// <summary>Where the tween leads a target that has a certain value now.</summary>
    public abstract Vector4 ValueFor(int index, Vector4 current);

    public virtual void ClearInitialTweenValues() { }

    private static AdvancedTweenModule ForColor(AdvancedTween tween) => tween.TargetComponentType switch
    {
        AdvancedTween.TargetType.Text => new AdvancedTweenColor<Label>(tween, tween.TextTargets, static t => t.Color, static (t, c) => t.Color = c),
        AdvancedTween.TargetType.SpriteRenderer =>
            new AdvancedTweenColor<SpriteRenderer>(tween, tween.SpriteRendererTargets, static t => t.Color, static (t, c) => t.Color = c),
        _ => new AdvancedTweenColor<Image>(tween, tween.ImageTargets, static t => t.Color, static (t, c) => t.Color = c),
    };
}
