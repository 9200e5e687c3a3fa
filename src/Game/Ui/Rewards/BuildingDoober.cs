using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A reward's icon that is a small building.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BuildingDoober : Component
{
    private const float Size = 150;

    [Authored] public SceneObject? BuildingAnchor { get; set; }

    public ProtoBuilding? Building { get; private set; }

    public void Initialize(ProtoBuilding protoBuilding)
    {
        Building = protoBuilding;
        if (BuildingAsset.GetBuildingAsset(protoBuilding.ConstructionData.BuildingAssetPath!).Find(ModelRoot.Instance.GameboardModel.GetRNG()).Template is { } template
            && GameHelper.AddChild(BuildingAnchor, template) is { } model)
        {
            GameHelper.SetLayer(model, BuildingAnchor!.Layer);
            model.Transform.LocalEulerAngles = new Vector3(0, -90, 0);
            model.Transform.LocalScale = new Vector3(Size);
            MaterialMapper.RemapMaterials(model, MaterialMapper.MaterialMapType.UI);
        }
    }
}
