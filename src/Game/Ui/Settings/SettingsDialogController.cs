using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player's switches, the legal pages and the support desk.</summary>
public sealed class SettingsDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> SettingsDialog = new("SettingsDialog");

    private bool findsCity;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => SettingsDialog;

    /// <summary>To what its rows lead to.</summary>
    protected override bool GivesWay => true;

    public static void Show() => ToDoList.Add(new SettingsDialogController());

    /// <summary>For who has a city on another computer.</summary>
    public static void ShowToFindCity() => ToDoList.Add(new SettingsDialogController { findsCity = true });

    public void ToggleAudioMusic(bool value) => PlayerSwitch.Music.IsOn = value;

    public void ToggleAudioSoundEffects(bool value) => PlayerSwitch.Sounds.IsOn = value;

    public void ToggleGyroCamera(bool value) => GameboardCameraSystem.Instance.SetGyroCamera(value);

    public void ShowLegalTermsOfService() => Open(Settings.TermsOfServiceUrl);

    public void ShowLegalPrivacyPolicy() => Open(Settings.PrivacyPolicyUrl);

    public void ShowSupport() => Open(Settings.CustomerServiceUrl);

    public void ShowPersonalDataRequest() => ModelRoot.Instance.ComplianceHelper.OpenPortalUrlAsync(ComplianceCategoryKeys.GDPR).LogExceptions();

    public void ShowDebugMenu() => DebugMenuController.Show();

    /// <summary>Whether there is such a page.</summary>
    internal static bool HasAddress(SettingName setting) => ModelRoot.Instance.ProtoDB.GetSetting(setting) is { stringValue.Length: > 0 };

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<SettingsDialogViewModel>(go, viewModel =>
        {
            viewModel.Initialize(this);
            if (findsCity)
            {
                viewModel.AccountRow?.FindCity();
            }
        });
    }

    private static void Open(SettingName setting)
    {
        if (HasAddress(setting))
        {
            Browser.Open(ModelRoot.Instance.ProtoDB.GetSetting(setting)!);
        }
    }
}
