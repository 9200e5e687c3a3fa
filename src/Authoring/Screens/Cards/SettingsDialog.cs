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

        AddCityName(card);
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

    private static void AddCityName(CanvasRect card)
    {
        var place = card.Group("City").AsColumn(0).ShownWhen(nameof(SettingsDialogViewModel.HasCityName));
        place.SceneObject.Add<CityNameViewModel>();
        var row = AddLink(place, CityIcons.Pencil, "City", nameof(CityNameViewModel.Change));
        AddValue(row, nameof(CityNameViewModel.CityName)).HasTags = false;
    }

    /// <summary>With its address, and what went wrong with it.</summary>
    private static void AddAccount(CanvasRect card)
    {
        var place = card.Group("Account").AsColumn(8).ShownWhen(nameof(SettingsDialogViewModel.HasAccounts));
        card.SceneObject.Get<SettingsDialogViewModel>()!.AccountRow = place.SceneObject.Add<AccountRowViewModel>();
        var row = AddLink(place, Icons.Lock, "Account", nameof(AccountRowViewModel.OnTap_QuarnAuth));
        AddValue(row, nameof(AccountRowViewModel.GetEmailAddress)).ShownWhen(nameof(AccountRowViewModel.IsAuthWorking), false);
        var waiting = row.Line("", Theme.Note).Says("One moment…").ShownWhen(nameof(AccountRowViewModel.IsAuthWorking));
        waiting.Transform.SiblingIndex = row.Children.Count - 2;
        place.Centred(Theme.Note).ShowsText("Dialogs", nameof(AccountRowViewModel.GetErrorLocKey)).ShownWhen(nameof(AccountRowViewModel.HasError));
    }

    private static void AddSwitch(CanvasRect card, PlayerSwitch choice)
    {
        var row = card.Group(choice.Words).AsRow(20, new Edges(24, 16)).Asking(height: 104);
        var player = row.SceneObject.Add<PlayerSwitchViewModel>();
        player.Words = choice.Words;
        row.Inlay(24);
        row.Picture(choice.Icon, 56, Theme.Ink);
        row.Text("", Theme.Value).Says(choice.Words).Growing();
        row.Switch(false).Switches(nameof(PlayerSwitchViewModel.IsOn), nameof(PlayerSwitchViewModel.Turn));
        row.SceneObject.Add<BasicButton>().OnTap.Listen(player, nameof(PlayerSwitchViewModel.Toggle));
    }

    /// <summary>Before the arrow of a link.</summary>
    private static Label AddValue(CanvasRect row, string member)
    {
        var value = row.Text("", Theme.Note).Shows(member).Sized(340, 40);
        (value.Wraps, value.Alignment) = (false, Align.Right);
        value.Transform.SiblingIndex = row.Children.Count - 2;
        return value;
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
