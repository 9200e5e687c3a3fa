using Spirefold.Authoring.Screens.Pins;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Inspect;

/// <summary>On the roof of the building that the player looks at.</summary>
internal static class InspectMarker
{
    public static ScreenContent Pin { get; } = new("InspectGuitarPickBuilding", Build);

    private static SceneObject Build()
    {
        var face = PinFaces.New<InspectBuildingPickViewModel>();
        face.AsRow(12, new Edges(12, 12, 0, 0), Align.Center).Asking(height: 104);
        face.SceneObject.Get<Box>()!.Radius = Theme.CardRadius;
        var growth = face.Group("Growth").AsColumn(8, new Edges(12, 4, 0, 0)).ShownWhen(nameof(InspectBuildingPickViewModel.ShowLevelSlider));
        growth.Line("", Theme.Value).Shows(nameof(InspectBuildingPickViewModel.SliderText));
        growth.ProgressBar(0, Theme.Good, 176, 12).Shows(nameof(InspectBuildingPickViewModel.SliderFill));
        face.RoundFace(CityIcons.Move).Calls(nameof(InspectBuildingPickViewModel.OnMoveButton)).ShownWhen(nameof(InspectBuildingPickViewModel.ShowMove));
        face.RoundFace(CityIcons.Turn).Calls(nameof(InspectBuildingPickViewModel.OnRotateButton)).ShownWhen(nameof(InspectBuildingPickViewModel.ShowRotate));
        return face.RootOf();
    }
}
