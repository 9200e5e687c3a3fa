using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class MotdDialog
{
    public static ScreenContent Screen { get; } = new(nameof(MotdDialog), Build, Samples.ShowMessageOfTheDay);

    private static SceneObject Build()
    {
        var card = DialogCards.New<MotdViewModel>(800);
        card.Crown(260).Picture(Icons.Bell, 140, Theme.Accent).At(Align.Center);
        card.Centred(Theme.Title).Shows(nameof(MotdViewModel.HeaderText));
        card.Centred(Theme.Body).Shows(nameof(MotdViewModel.BodyText));
        card.Answer(nameof(MotdViewModel.CloseDialog)).Words().Shows(nameof(MotdViewModel.ButtonText));
        return card.SceneObject;
    }
}
