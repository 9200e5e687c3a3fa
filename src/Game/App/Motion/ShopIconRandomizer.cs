using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives each shop another sign, always the same on the same tile.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ShopIconRandomizer : Component
{
    private const int Signs = 16;

    protected override void OnStart()
    {
        if (SceneObject.Get<MeshRenderer>() is not { } renderer)
        {
            return;
        }

        var chance = GameboardModel.Instance.GetRNG(Transform.ToTileCoordinates().index);
        var block = ModelRoot.Instance.PropertyBlock;
        for (var slot = 0; slot < renderer.SharedMaterials.Length; slot++)
        {
            if (renderer.SharedMaterials[slot] is { IsInstanced: true })
            {
                renderer.GetBlock(block, slot);
                block.SetFloat("_Index", chance.Next(Signs));
                renderer.SetBlock(block, slot);
            }
        }
    }
}
