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
}
