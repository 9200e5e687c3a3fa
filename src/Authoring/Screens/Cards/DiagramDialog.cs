using Spirefold.Engine;
using static Spirefold.DiagramDialogViewModel;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A page of help: a row of signs tells it, the words only say it again.</summary>
internal static class DiagramDialog
{
    private static readonly Icon Point = CityIcons.Token("", Color.Rgb(0xF2B134));

    private static readonly IReadOnlyDictionary<State, Icon[]> Stories = new Dictionary<State, Icon[]>
    {
        [State.ROAD_BUILDING] = [CityIcons.House, Icons.Road, CityIcons.Shop],
        [State.CAR_ECONOMY] = [CityIcons.House, CityIcons.Car, CityIcons.Shop, Icons.Coin],
        [State.MERGING] = [CityIcons.House, Icons.Plus, CityIcons.House, Icons.Right, Icons.Home],
        [State.EP] = [CityIcons.Park, Icons.Right, Point, Icons.Right, Icons.Gift],
    };

    public static ScreenContent Screen { get; } = new(nameof(DiagramDialog), Build, static () => DiagramDialogController.Show(nameof(State.CAR_ECONOMY)));

    private static SceneObject Build()
    {
        var card = DialogCards.New<DiagramDialogViewModel>(880);
        card.Title(nameof(DiagramDialogViewModel.CloseDialog)).ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetTitle));
        var stage = card.Group("Picture").Asking(height: 260);
        stage.Inlay(24).TakesInput = false;
        foreach (var (state, signs) in Stories)
        {
            var story = stage.Row(32, Align.Center).At(Align.Center);
            foreach (var sign in signs)
            {
                var isLink = sign == Icons.Plus || sign == Icons.Right;
                story.Picture(sign, isLink ? 56 : 128, isLink ? Theme.Quiet : sign.IsColored ? null : Theme.Accent);
            }

            story.ShownWhen(nameof(DiagramDialogViewModel.GetState), state);
        }

        card.Text("").ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetBody));
        card.Answer(nameof(DiagramDialogViewModel.CloseDialog)).Words().ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetCTA));
        return card.SceneObject;
    }
}
