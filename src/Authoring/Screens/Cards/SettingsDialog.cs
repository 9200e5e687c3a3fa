using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class SettingsDialog
{
    public static ScreenContent Screen { get; } = new(nameof(SettingsDialog), Build, SettingsDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<SettingsDialogViewModel>(800);
        card.Title(nameof(SettingsDialogViewModel.Close)).Says("Settings");
        foreach (var choice in PlayerSwitch.All)
        {
            AddSwitch(card, choice);
        }

        AddAccount(card);
        AddLink(card, Icons.Chat, "Ask for help", nameof(SettingsDialogViewModel.ShowSupport)).ShownWhen(nameof(SettingsDialogViewModel.HasSupport));
        AddLink(card, Icons.Info, "Terms of service", nameof(SettingsDialogViewModel.ShowLegalTermsOfService)).ShownWhen(nameof(SettingsDialogViewModel.HasTermsOfService));
        AddLink(card, Icons.Lock, "Privacy", nameof(SettingsDialogViewModel.ShowLegalPrivacyPolicy)).ShownWhen(nameof(SettingsDialogViewModel.HasPrivacyPolicy));
        AddLink(card, Icons.Citizen, "My personal data", nameof(SettingsDialogViewModel.ShowPersonalDataRequest)).ShownWhen(nameof(SettingsDialogViewModel.HasPersonalDataRequest));
        AddLink(card, Icons.Leave, "Leave the game", nameof(SettingsDialogViewModel.Leave));

        var facts = card.Group("Facts").AsRow(Theme.Gap, new Edges(8, 8, 16, 0));
        facts.Text("", Theme.Note).Says("Player {number}", new LocReplacement { ReplacementKey = "number", PropertyName = nameof(SettingsDialogViewModel.InfoPlayerId) }).Growing();
        facts.Line("", Theme.Note).Says("Version {number}", new LocReplacement { ReplacementKey = "number", PropertyName = nameof(SettingsDialogViewModel.InfoGameVersion) });
        return card.SceneObject;
    }

    /// <summary>With its address, and what went wrong with it.</summary>
    private static void AddAccount(CanvasRect card)
    {
        var place = card.Group("Account").AsColumn(8).ShownWhen(nameof(SettingsDialogViewModel.HasAccounts));
        card.SceneObject.Get<SettingsDialogViewModel>()!.AccountRow = place.SceneObject.Add<AccountRowViewModel>();
        var row = AddLink(place, Icons.Lock, "Account", nameof(AccountRowViewModel.OnTap_QuarnAuth));
        var address = row.Text("", Theme.Note).Shows(nameof(AccountRowViewModel.GetEmailAddress)).Sized(340, 40);
        (address.Wraps, address.Alignment) = (false, Align.Right);
        address.Transform.SiblingIndex = row.Children.Count - 2;
        address.ShownWhen(nameof(AccountRowViewModel.IsAuthWorking), false);
        var waiting = row.Line("", Theme.Note).Says("One moment…").ShownWhen(nameof(AccountRowViewModel.IsAuthWorking));
        waiting.Transform.SiblingIndex = row.Children.Count - 2;
        place.Centred(Theme.Note).ShowsText("Dialogs", nameof(AccountRowViewModel.GetErrorLocKey)).ShownWhen(nameof(AccountRowViewModel.HasError));
    }

    private static void AddSwitch(CanvasRect card, PlayerSwitch choice)
    {
        var row = card.Group(choice.Words).AsRow(20, new Edges(24, 16)).Asking(height: 104);
        row.SceneObject.Add<PlayerSwitchViewModel>().Words = choice.Words;
        row.Inlay(24).TakesInput = false;
        row.Picture(choice.Icon, 56, Theme.Ink);
        row.Text("", Theme.Value).Says(choice.Words).Growing();
        row.Switch(false).Switches(nameof(PlayerSwitchViewModel.IsOn), nameof(PlayerSwitchViewModel.Turn));
    }

    private static CanvasRect AddLink(CanvasRect card, Icon icon, string name, string method)
    {
        var row = card.Group(name).AsRow(20, new Edges(24, 16)).Asking(height: 104);
        row.Inlay(24);
        row.SceneObject.Add<PressEffect>();
        row.Picture(icon, 56, Theme.Ink);
        row.Text("", Theme.Value).Says(name).Growing();
        row.Picture(Icons.Right, 40, Theme.Quiet);
        return row.Calls(method);
    }
}
