using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>News for the player, from the post office.</summary>
internal static class MotdDialog
{
    private static readonly RecordName<ProtoBuilding> PostOffice = new("BuildingPostOffice_1");

    public static ScreenContent Screen { get; } = new(nameof(MotdDialog), Build, Samples.ShowMessageOfTheDay);

    private static SceneObject Build()
    {
        var card = DialogCards.New<MotdViewModel>(800);
        card.Place().ShowsBuilding(PostOffice);
        card.Centred(Theme.Title).Shows(nameof(MotdViewModel.HeaderText));
        card.Centred(Theme.Body).Shows(nameof(MotdViewModel.BodyText));
        card.Answer(nameof(MotdViewModel.CloseDialog)).Words().Shows(nameof(MotdViewModel.ButtonText));
        return card.SceneObject;
    }
}
