using Spirefold.Engine;

namespace Spirefold;

/// <summary>Values that one renderer has of its own, in its material slots. What else the slots hold stays.</summary>
public static class RendererValues
{
    /// <summary>Writes into each slot whose material allows it.</summary>
    public static void Write<TValue>(this Renderer? renderer, TValue value, Action<PropertyBlock, TValue> write, bool onlyInstanced = true)
    {
        if (renderer == null || renderer is not { } target)
        {
            return;
        }

        var block = ModelRoot.Instance!.PropertyBlock;
        var materials = target.SharedMaterials;
        for (var slot = 0; slot < materials.Length; slot++)
        {
            if (!onlyInstanced || materials[slot] is { IsInstanced: true })
            {
                target.GetBlock(block, slot);
                write(block, value);
                target.SetBlock(block, slot);
            }
        }
    }
}
