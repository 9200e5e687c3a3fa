using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts a car or an animal into a rectangle, as a small model. Buildings come there by a <see cref="UIBuildingBinder"/>.</summary>
public static class EnhancementContentHelper
{
    // From a little above, so that all of it is seen.
    private static readonly Vector3 Angles = new(-21, 223, 0);

    /// <summary>False, and an empty place, for what is neither.</summary>
    public static bool SpawnIcon(CanvasRect? anchor, string? icon)
    {
        if (anchor is null)
        {
            return false;
        }

        GameHelper.RemoveAllChildren(anchor.SceneObject);
        var database = ModelRoot.Instance.ProtoDB;
        var path = string.IsNullOrEmpty(icon) ? null : database.GetDataByTypeAndId<ProtoCar>(icon)?.Prefab ?? database.GetDataByTypeAndId<ProtoCritter>(icon)?.Prefab;
        anchor.SceneObject.Active = !string.IsNullOrEmpty(path);
        return anchor.SceneObject.Active && Spawn(anchor, path!) is not null;
    }

    private static SceneObject? Spawn(CanvasRect anchor, string path)
    {
        if (GameHelper.AddChild(anchor.SceneObject, KvAssetManager.Load<SceneObject>(path)) is not { } model)
        {
            return null;
        }

        GameHelper.SetLayer(model, anchor.SceneObject.Layer);
        GameHelper.TakeNoTouch(model);
        model.Transform.LocalEulerAngles = Angles;
        if (model.Get<HotAirBalloon>() is { } balloon)
        {
            balloon.UsePresetColors = true;
            balloon.PickColors();
        }

        MaterialMapper.RemapMaterials(model, MaterialMapper.MaterialMapType.UI);
        ModelFit.Scale(model, anchor);
        ModelFit.Center(model, anchor);
        return model;
    }
}
