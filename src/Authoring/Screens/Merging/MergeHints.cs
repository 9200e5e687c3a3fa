using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Merging;

/// <summary>What two and what five of a kind become, in a row of signs.</summary>
internal static class MergeHints
{
    public static ScreenContent Two { get; } = new(
        "MergeTwoHint",
        static () => Build<MergeTwoHintViewModel>("Two become one", "Drop a building onto another of its kind. Together they make a better one.", 2, [CityIcons.House]),
        MergeTwoHintController.Show);

    public static ScreenContent Five { get; } = new(
        "MergeFiveHint",
        static () => Build<MergeFiveHintViewModel>(
            "Five become three", "Put four alike side by side. Drop a fifth one on them, and you get three of the next level.", 5, [CityIcons.House, CityIcons.House, CityIcons.ExtraHouse]),
        MergeFiveHintController.Show);

    private static SceneObject Build<T>(string title, string story, int count, Icon[] results)
        where T : MergeHintViewModel, new()
    {
        var card = DialogCards.New<T>(880);
        card.Title(nameof(MergeHintViewModel.CloseDialog)).Says(title);
        var stage = card.Group("Picture").Asking(height: 260);
        stage.Inlay(24).TakesInput = false;
        var signs = stage.Row(20, Align.Center).At(Align.Center);
        var before = signs.Row(-16);
        for (var i = 0; i < count; i++)
        {
            before.Picture(CityIcons.House, 68);
        }

        signs.Picture(Icons.Right, 56, Theme.Quiet);
        foreach (var result in results)
        {
            signs.Picture(result, 108);
        }

        card.Text("").Says(story);
        card.Answer(nameof(MergeHintViewModel.CloseDialog)).Words().Says("Got it");
        return card.SceneObject;
    }
}
