using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Looks a shader value up for one material slot: slot block, renderer block, material, then the globals.</summary>
internal readonly ref struct ValueSource(PropertyTable? slot, PropertyTable? renderer, PropertyTable material)
{
    public bool TryGet(int id, out ReadOnlySpan<Vector4> values) =>
        (slot is not null && slot.TryGetRows(id, out values))
        || (renderer is not null && renderer.TryGetRows(id, out values))
        || material.TryGetRows(id, out values)
        || ShaderGlobals.Values.TryGetRows(id, out values);

    public Vector4 Get(int id, Vector4 otherwise) => TryGet(id, out var values) ? values[0] : otherwise;

    public Texture? GetTexture(int id) => slot?.GetTexture(id) ?? renderer?.GetTexture(id) ?? material.GetTexture(id);
}
