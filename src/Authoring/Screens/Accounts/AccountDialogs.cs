using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Accounts;

/// <summary>The offer of an account, what it shows later, and how to leave it.</summary>
internal static class AccountDialogs
{
    public static ScreenContent Entry { get; } = new("qis_entry", BuildEntry, static () => QISEntryController.Show(static _ => { }));

    /// <summary>Without an account it closes by itself as soon as something changes.</summary>
    public static ScreenContent Profile { get; } = new("qis_profile", BuildProfile, QISProfileCenterController.Show);

    public static ScreenContent Logout { get; } = new("logout", BuildLogout, static () => LoginController.Show(new TaskCompletionSource<LoginViewModel.Choice>()));

    private static SceneObject BuildEntry()
    {
        var card = DialogCards.New<QISEntryViewModel>(860);
        card.Globe();
        card.Closes(nameof(QISEntryViewModel.OnClose));
        card.Centred(Theme.Title).Says("Keep your city safe");
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("With your e-mail address it is on your other computers, too.");
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(QISEntryViewModel.OnLogin)).Says("I have one already");
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(QISEntryViewModel.OnCreateAccount)).Says("Keep this one");
        card.Link("How does that work?", nameof(QISEntryViewModel.OnLearnMore));
        return card.SceneObject;
    }

    private static SceneObject BuildProfile()
    {
        var card = DialogCards.New<QISProfileCenterViewModel>(860);
        card.Globe();
        card.Closes(nameof(QISProfileCenterViewModel.Close));
        card.Centred(Theme.Title).Says("Your city is safe").ShownWhen(nameof(QISProfileCenterViewModel.IsProved));
        card.Centred(Theme.Title).Says("Almost safe").ShownWhen(nameof(QISProfileCenterViewModel.IsProved), false);
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("Type the code from our mail, so that the address leads to your city.").ShownWhen(nameof(QISProfileCenterViewModel.IsProved), false);
        var address = card.Group("Address").AsRow(16, new Edges(32, 24), Align.Center);
        address.Inlay(24).TakesInput = false;
        address.Centred(Theme.Value).Shows(nameof(QISProfileCenterViewModel.GetEmailAddress)).Growing();
        card.Centred(Theme.Note).ShowsText("Dialogs", nameof(QISProfileCenterViewModel.GetErrorLocKey)).ShownWhen(nameof(QISProfileCenterViewModel.HasError));
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(QISProfileCenterViewModel.OnTap_ChangeEmail)).Says("Another address");
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(QISProfileCenterViewModel.OnTap_Logout)).Says("Sign out").ShownWhen(nameof(QISProfileCenterViewModel.IsProved));
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(QISProfileCenterViewModel.OnTap_VerifyEmail)).Says("Send me a code").ShownWhen(nameof(QISProfileCenterViewModel.IsProved), false);
        return card.SceneObject;
    }

    private static SceneObject BuildLogout()
    {
        var card = DialogCards.New<LoginViewModel>(860);
        card.Title(nameof(LoginViewModel.OnTap_Cancel)).Says("Sign out here?");
        card.Text("", Theme.Body with { Color = Theme.Quiet }).Says("Your city stays safe. Your address and a code bring it back.");
        var buttons = card.Buttons();
        buttons.ButtonFace("…", ButtonLook.Soft).Calls(nameof(LoginViewModel.OnTap_QuarnAuth)).Says("Use another address");
        buttons.ButtonFace("…", ButtonLook.Main).Calls(nameof(LoginViewModel.OnTap_Anonymous)).Says("Sign out");
        return card.SceneObject;
    }
}
