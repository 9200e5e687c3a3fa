using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A building has a new level.</summary>
internal static class BuildingUpgradeSummary
{
    // City score, two kinds of earnings for trips and visits, vehicles and purse.
    private const int MostChanges = 7;
    private const float NumberWidth = 150;

    public static ScreenContent Screen { get; } = new(nameof(BuildingUpgradeSummary), Build, Samples.ShowLevelUp);

    private static SceneObject Build()
    {
        var card = DialogCards.New<BuildingLevelUpViewModel>(860);
        var picture = card.Crown(400);
        CanvasRect.New("Building", picture).Over().ShowsBuilding(nameof(BuildingLevelUpViewModel.BuildingId), nameof(BuildingLevelUpViewModel.BuildingPaletteId), nameof(BuildingLevelUpViewModel.Tile));
        var level = picture.LevelBadge("", Theme.Accent);
        level.Shows(nameof(BuildingLevelUpViewModel.GetBuildingLevel));
        ((CanvasRect)level.Transform.Parent!).At(Align.BottomRight, 20, 20);

        card.Centred(Theme.Title).Shows(nameof(BuildingLevelUpViewModel.GetBuildingName));
        for (var i = 0; i < MostChanges; i++)
        {
            AddRow(card, i);
        }

        card.Answer(nameof(BuildingLevelUpViewModel.Close)).Says("Wonderful!");
        return card.SceneObject;
    }

    private static void AddRow(CanvasRect card, int index)
    {
        var place = card.Group("Change").AsRow(0);
        place.SceneObject.Add<BuildingLevelUpInfoItem>().ComparisonDataIndex = index;
        var row = place.Group("Row").AsRow(Theme.Gap, new Edges(24, 12)).Growing();
        row.Inlay(24).TakesInput = false;
        row.Picture(Icons.Star, 48).Shows(nameof(BuildingLevelUpInfoItem.GetIcon));
        row.Line("", Theme.Note).Growing().Shows(nameof(BuildingLevelUpInfoItem.Title));
        row.Line("", Theme.Body with { Color = Theme.Quiet }, Align.Right).Asking(NumberWidth).Shows(nameof(BuildingLevelUpInfoItem.GetBeforeAmount), "{0:#,0.#}");
        row.Picture(Icons.Right, 28, Theme.Quiet);
        row.Line("", Theme.Value with { Color = Theme.GoodText }, Align.Left).Asking(NumberWidth).Shows(nameof(BuildingLevelUpInfoItem.GetAfterAmount), "{0:#,0.#}");
    }
}
