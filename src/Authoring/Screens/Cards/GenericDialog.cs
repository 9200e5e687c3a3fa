using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A question or a message in a few words.</summary>
internal static class GenericDialog
{
    public static ScreenContent Screen { get; } = new(nameof(GenericDialog), Build, ExitGameController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<GenericDialogViewModel>(800);
        card.Title().Shows(nameof(GenericDialogViewModel.GetTitleText));
        card.Text("", Theme.Body with { Color = Theme.Quiet }).Shows(nameof(GenericDialogViewModel.GetBodyText));
        var buttons = card.Buttons();
        AddButton(buttons, 1, ButtonLook.Soft, nameof(GenericDialogViewModel.OnButton2Clicked)).ShownWhen(nameof(GenericDialogViewModel.GetNumButtons), 2);
        AddButton(buttons, 0, ButtonLook.Main, nameof(GenericDialogViewModel.OnButton1Clicked));
        return card.SceneObject;
    }

    private static CanvasRect AddButton(CanvasRect buttons, int index, ButtonLook look, string method)
    {
        var face = buttons.ButtonFace("…", look).Calls(method);
        face.Words().SceneObject.Add<UILabelBinder>().BindProperties = [new(nameof(GenericDialogViewModel.GetButtonText), index)];
        return face;
    }
}
