using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Asks how the city, and with it the player, is called.</summary>
internal static class NameDialogs
{
    private const int LongestName = 24;

    public static ScreenContent Change { get; } =
        new("NameChangeDialog", static () => Build("A new name", nameof(NameChangeViewModel.CloseDialog)), static () => NameChangeDialogController.Show(null));

    public static ScreenContent Set { get; } = new("NameSetDialog", static () => Build("What is your city called?", null), NameSetDialogController.Show);

    private static SceneObject Build(string title, string? closeMethod)
    {
        var card = DialogCards.New<NameChangeViewModel>(880);
        card.Title(closeMethod).Says(title);
        var field = card.Field("", width: 800);
        field.MaxLength = LongestName;
        ((Label)field.Placeholder!).Says("Its name");
        var view = card.SceneObject.Get<NameChangeViewModel>()!;
        view.InputField = field;
        field.Changed.Listen(view, nameof(NameChangeViewModel.OnInputChanged));
        field.Submitted.Listen(view, nameof(NameChangeViewModel.OnSubmit));

        // Pale without a name: then it only leads back to the field.
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Main).Says("That's it").Calls(nameof(NameChangeViewModel.OnSubmit)).ShownWhen(nameof(NameChangeViewModel.IsInputValid));
        answers.ButtonFace("…", ButtonLook.Soft).Says("Type a name first").Calls(nameof(NameChangeViewModel.OnSubmit)).ShownWhen(nameof(NameChangeViewModel.IsInputValid), false);
        return card.SceneObject;
    }
}
