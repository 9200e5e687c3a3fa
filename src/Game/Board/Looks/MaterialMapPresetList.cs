using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hands its variants to the <see cref="MaterialMapper"/> when the scene begins.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class MaterialMapPresetList : Component
{
    [Authored]
    public MaterialMapPreset[] Presets { get; set; } = [];

    protected override void OnStart()
    {
        if (ModelRoot.Instance?.MaterialMapper is { } mapper)
        {
            Array.ForEach(Presets, mapper.SetupPresetMap);
            Destroy();
        }
    }
}
