using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A question or a message in a few words.</summary>
internal static class GenericDialog
{
    private static readonly RecordName<ProtoBuilding> Home = new("BuildingHomeBasic_1");

    public static ScreenContent Screen { get; } = new(nameof(GenericDialog), Build, ExitGameController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<GenericDialogViewModel>(800);
        card.Place().ShowsBuilding(Home);
        card.Centred(Theme.Title).Shows(nameof(GenericDialogViewModel.GetTitleText));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Shows(nameof(GenericDialogViewModel.GetBodyText));
        var buttons = card.Answers();
        AddButton(buttons, 0, ButtonLook.Main, nameof(GenericDialogViewModel.OnButton1Clicked)).ShownWhen(nameof(GenericDialogViewModel.GetNumButtons), 1);

        // Of two, the second changes nothing: who clicks without reading gets that.
        AddButton(buttons, 0, ButtonLook.Soft, nameof(GenericDialogViewModel.OnButton1Clicked)).ShownWhen(nameof(GenericDialogViewModel.GetNumButtons), 2);
        AddButton(buttons, 1, ButtonLook.Main, nameof(GenericDialogViewModel.OnButton2Clicked)).ShownWhen(nameof(GenericDialogViewModel.GetNumButtons), 2);
        return card.SceneObject;
    }

    private static CanvasRect AddButton(CanvasRect buttons, int index, ButtonLook look, string method)
    {
        var face = buttons.ButtonFace("…", look).Calls(method);
        face.Words().SceneObject.Add<UILabelBinder>().BindProperties = [new(nameof(GenericDialogViewModel.GetButtonText), index)];
        return face;
    }
}
