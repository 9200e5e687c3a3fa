using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>
/// A value of the shader. Renderers get it for themselves, in their blocks; images share their material, so that every image with it changes.
/// </summary>
internal sealed class AdvancedTweenMaterial<T>(AdvancedTween owner, List<T> targets) : TargetModule<T>(owner, targets)
    where T : Component
{
    private readonly PropertyBlock block = new();
    private int property;

    public override Vector4 Offset => Choose(new Vector4(Owner.FloatOffsetValue, 0, 0, 0), Owner.Vector4OffsetValue, Owner.ColorOffsetValue);

    public override bool CanBeRelative => Owner.TargetValueType != AdvancedTween.ValueType.Color;

    private int Property => property > 0 ? property : property = ShaderProperty.Id("_" + Owner.MaterialPropertyName.TrimStart('_'));

    public override Vector4 ValueFor(int index, Vector4 current) =>
        Choose(new Vector4(Owner.FloatValue, 0, 0, 0), Owner.Vector4Value, Owner.ColorValue);

    /// <summary>Renderers show their material's own value again.</summary>
    public override void ClearInitialTweenValues()
    {
        foreach (var renderer in Targets.OfType<Renderer>())
        {
            renderer.SetBlock(null);
        }
    }

    protected override Vector4 Read(T target) => MaterialOf(target)?.Values.GetVector(Property) ?? default;

    protected override void Write(T target, Vector4 value)
    {
        if (target is not Renderer renderer)
        {
            MaterialOf(target)?.Values.SetVector(Property, value);
            return;
        }

        renderer.GetBlock(block);
        block.SetVector(Property, value);
        renderer.SetBlock(block);
    }

    private static Material? MaterialOf(T target) => target is Renderer renderer ? renderer.SharedMaterial : (target as Graphic)?.Material;

    private Vector4 Choose(Vector4 number, Vector4 vector, Vector4 color) => Owner.TargetValueType switch
    {
        AdvancedTween.ValueType.Vector4 => vector,
        AdvancedTween.ValueType.Color => color,
        _ => number,
    };
}
