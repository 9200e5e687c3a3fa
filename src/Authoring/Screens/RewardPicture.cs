using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>What a project brings, as its model or sign.</summary>
internal static class RewardPicture
{
    /// <param name="place">It stands in its middle.</param>
    /// <param name="size">Of its sides.</param>
    /// <param name="lift">Towards the upper edge.</param>
    public static EnhancementInfoIconViewModel AddTo(CanvasRect place, float size, float lift = 0)
    {
        var picture = CanvasRect.New("Icon", place).Sized(size, size).At(Align.Center, 0, lift);
        var reward = picture.SceneObject.Add<EnhancementInfoIconViewModel>();
        picture.Picture(Icons.Gift, size * 0.8f).At(Align.Center).Shows(nameof(EnhancementInfoIconViewModel.GetIcon)).ShownWhen(nameof(EnhancementInfoIconViewModel.HasIcon));
        CanvasRect.New("Building", picture).Over().ShowsBuilding(nameof(EnhancementInfoIconViewModel.BuildingId)).ShownWhen(nameof(EnhancementInfoIconViewModel.HasBuilding));
        reward.PrefabAnchor = CanvasRect.New("Model", picture).Over();
        return reward;
    }

    /// <summary>Lets the building of a place turn, so that it is seen from all sides.</summary>
    public static CanvasRect Turning(this CanvasRect building, float size)
    {
        const float SecondsOfATurn = 8;
        var tilt = new SceneObject("Tilt", building.SceneObject);
        (tilt.Transform.LocalPosition, tilt.Transform.LocalEulerAngles) = (new Vector3(0, size * -0.34f, 0), new Vector3(-28, 0, 0));
        var table = new SceneObject("Table", tilt).Add<LinearController>();
        (table.StopValue, table.MinSpeedSeconds, table.MaxSpeedSeconds) = (new Vector3(0, 360, 0), SecondsOfATurn, SecondsOfATurn);
        var binder = building.SceneObject.Get<UIBuildingBinder>()!;
        (binder.Parent, binder.LocalPosition, binder.LocalEulerAngles) = (table.SceneObject, Vector3.Zero, Vector3.Zero);
        binder.RectBehavior = new(ScaleToRect: true, CenterOnRect: false);
        return building;
    }
}
