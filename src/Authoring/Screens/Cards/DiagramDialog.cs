using Spirefold.Engine;
using static Spirefold.DiagramDialogViewModel;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A page of help: a row of buildings and signs tells it, the words only say it again.</summary>
internal static class DiagramDialog
{
    private static readonly RecordName<ProtoBuilding> Home = new("BuildingHomeBasic_1");
    private static readonly RecordName<ProtoBuilding> BetterHome = new("BuildingHomeBasic_2");
    private static readonly RecordName<ProtoBuilding> Shop = new("BuildingShop_1");
    private static readonly RecordName<ProtoBuilding> PostOffice = new("BuildingPostOffice_1");

    private static readonly Icon Point = CityIcons.Token("", Color.Rgb(0xF2B134));

    /// <summary>Each part is a building or a sign.</summary>
    private static readonly IReadOnlyDictionary<State, object[]> Stories = new Dictionary<State, object[]>
    {
        [State.ROAD_BUILDING] = [Home, Icons.Road, Shop],
        [State.CAR_ECONOMY] = [Home, Icons.Right, CityIcons.Car, Icons.Right, Shop, Icons.Right, Icons.Coin],
        [State.MERGING] = [Home, Icons.Plus, Home, Icons.Right, BetterHome],
        [State.EP] = [PostOffice, Icons.Right, Point, Icons.Right, Icons.Gift],
    };

    public static ScreenContent Screen { get; } = new(nameof(DiagramDialog), Build, static () => DiagramDialogController.Show(nameof(State.CAR_ECONOMY)));

    private static SceneObject Build()
    {
        var card = DialogCards.New<DiagramDialogViewModel>(1180);
        card.Title(nameof(DiagramDialogViewModel.CloseDialog)).ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetTitle));
        var stage = card.Group("Picture").Asking(height: 330);
        stage.Inlay(24).TakesInput = false;
        foreach (var (state, parts) in Stories)
        {
            var story = stage.Row(12, Align.Center).At(Align.Center);
            Array.ForEach(parts, part => AddPart(story, part));
            story.ShownWhen(nameof(DiagramDialogViewModel.GetState), state);
        }

        card.Centred(Theme.Body).ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetBody));
        card.Answer(nameof(DiagramDialogViewModel.CloseDialog)).Words().ShowsText("Dialogs", nameof(DiagramDialogViewModel.GetCTA));
        return card.SceneObject;
    }

    private static void AddPart(CanvasRect story, object part)
    {
        if (part is RecordName<ProtoBuilding> building)
        {
            CanvasRect.New("Building", story).Sized(280, 280).ShowsBuilding(building);
        }
        else if (part is Icon sign)
        {
            var isLink = sign == Icons.Plus || sign == Icons.Right;
            story.Picture(sign, isLink ? 44 : 130, isLink ? Theme.Quiet : sign.IsColored ? null : Theme.Accent);
        }
    }
}
