using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class SettingsDialog
{
    public static ScreenContent Screen { get; } = new(nameof(SettingsDialog), Build, SettingsDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<SettingsDialogViewModel>(800);
        card.Title(nameof(SettingsDialogViewModel.Close)).Says("Settings");
        AddSwitch(card, Icons.Music, "Music", nameof(SettingsDialogViewModel.AudioMusic), nameof(SettingsDialogViewModel.ToggleAudioMusic));
        AddSwitch(card, Icons.Sound, "Sounds", nameof(SettingsDialogViewModel.AudioSoundEffects), nameof(SettingsDialogViewModel.ToggleAudioSoundEffects));

        AddSwitch(card, Icons.Display, "Full screen", nameof(SettingsDialogViewModel.FullScreen), nameof(SettingsDialogViewModel.ToggleFullScreen));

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

    private static void AddSwitch(CanvasRect card, Icon icon, string name, string member, string method)
    {
        var row = card.Group(name).AsRow(20, new Edges(24, 16)).Asking(height: 104);
        row.Inlay(24).TakesInput = false;
        row.Picture(icon, 56, Theme.Ink);
        row.Text("", Theme.Value).Says(name).Growing();
        row.Switch(false).Switches(member, method);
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
