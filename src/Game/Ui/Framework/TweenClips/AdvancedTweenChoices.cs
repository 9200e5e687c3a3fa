using Spirefold.Engine;
using PropertyType = AdvancedTweenToolkit.AdvancedTween.PropertyType;
using TargetType = AdvancedTweenToolkit.AdvancedTween.TargetType;
using ValueType = AdvancedTweenToolkit.AdvancedTween.ValueType;

namespace AdvancedTweenToolkit;

/// <summary>What an authors' tool lets one choose for a kind of tween, and the colour in which it lists it. The first of several counts when nothing is chosen.</summary>
/// <remarks>Offered to other programs: the game's own clips are written in code.</remarks>
public sealed record AdvancedTweenChoices(Color EditorDropdownColor, TargetType[] TargetTypes, ValueType[] ValueTypes, PropertyType[] PropertyTypes)
{
    private static readonly Dictionary<AdvancedTween.Type, AdvancedTweenChoices> Known = new()
    {
        [AdvancedTween.Type.Move] = new(new Color(0.247f, 0.847f, 0.337f), [TargetType.Transform], [ValueType.Vector3, ValueType.Transform], []),
        [AdvancedTween.Type.Rotate] = new(new Color(0.216f, 0.753f, 1), [TargetType.Transform], [ValueType.Vector3], []),
        [AdvancedTween.Type.Scale] = new(new Color(0.776f, 0.216f, 1), [TargetType.Transform], [ValueType.Vector3], []),
        [AdvancedTween.Type.Color] = new(new Color(0.953f, 1, 0.216f), [TargetType.Image, TargetType.Text, TargetType.SpriteRenderer], [ValueType.Color], []),
        [AdvancedTween.Type.Fade] = new(new Color(0.5f, 0.5f, 0.5f), [TargetType.CanvasGroup], [ValueType.Float], []),
        [AdvancedTween.Type.Fill] = new(new Color(0, 1, 0.733f), [TargetType.Image], [ValueType.Float], []),
        [AdvancedTween.Type.Material] = new(
            new Color(1, 0.282f, 0.635f), [TargetType.Renderer, TargetType.Image], [ValueType.Vector4, ValueType.Float, ValueType.Color], []),
        [AdvancedTween.Type.LayoutElement] = new(
            new Color(1, 0.51f, 0.18f), [TargetType.LayoutElement], [ValueType.Float], [.. Enum.GetValues<PropertyType>().Where(static p => p != PropertyType.None)]),
        [AdvancedTween.Type.Timer] = new(new Color(0.25f, 0.25f, 0.25f), [], [], []),
        [AdvancedTween.Type.None] = new(new Color(1, 1, 1), [], [], []),
    };

    /// <summary>Whether the author names a value of the shader.</summary>
    public bool ShowMaterialPropertyName => this == Known[AdvancedTween.Type.Material];

    public static AdvancedTweenChoices For(AdvancedTween.Type type) => Known[type];
}
