using Spirefold.Engine;

namespace Spirefold;

public sealed class SettingsDialogViewModel : ViewModelBase
{
    private const int TapsForDebugMenu = 5;

    private SettingsDialogController? controller;
    private int debugTaps;

    [Authored] public AccountRowViewModel? AccountRow { get; set; }

    public bool HasCityName => CityNameViewModel.HasName;

    public bool HasAccounts => SocialLoginViewModel.AreAccountsOffered;

    // The page itself has a row for each PlayerSwitch. These are for templates that bind one by its name; no computer has a gyroscope.
    public bool AudioMusic => PlayerSwitch.Music.IsOn;

    public bool AudioSoundEffects => PlayerSwitch.Sounds.IsOn;

    public bool GyroCamera => PlayerPrefsManager.GyroCamera == true;

    public string? InfoPlayerId => ModelRoot.Instance.LocalPlayerInfo?.Pid.Value.ToString();

    public string InfoGameVersion => QuarnConstants.MobileReleasedVersion;

    // What leads nowhere isn't offered.
    public bool HasTermsOfService => SettingsDialogController.HasAddress(Settings.TermsOfServiceUrl);

    public bool HasPrivacyPolicy => SettingsDialogController.HasAddress(Settings.PrivacyPolicyUrl);

    public bool HasSupport => SettingsDialogController.HasAddress(Settings.CustomerServiceUrl);

    public bool HasPersonalDataRequest => SettingsDialogController.HasAddress(Settings.CompliancePortalURL);

    public void Initialize(SettingsDialogController controller)
    {
        Initialize(null, null);
        (this.controller, debugTaps) = (controller, 0);
        AccountRow?.Initialize(this, [ModelRoot.Instance]);
        NotifyAllPropertiesChanged();
    }

    public void ToggleAudioMusic(bool value) => controller?.ToggleAudioMusic(value);

    public void ToggleAudioSoundEffects(bool value) => controller?.ToggleAudioSoundEffects(value);

    public void ToggleGyroCamera(bool value) => controller?.ToggleGyroCamera(value);

    public void ShowLegalTermsOfService() => controller?.ShowLegalTermsOfService();

    public void ShowLegalPrivacyPolicy() => controller?.ShowLegalPrivacyPolicy();

    public void ShowSupport() => controller?.ShowSupport();

    public void ShowPersonalDataRequest() => controller?.ShowPersonalDataRequest();

    /// <summary>Every fifth tap opens it, where there is one. The page itself has no such place.</summary>
    public void ShowDebugMenu()
    {
        if (++debugTaps % TapsForDebugMenu == 0)
        {
            controller?.ShowDebugMenu();
        }
    }

    /// <summary>Asks first.</summary>
    public void Leave()
    {
        Close();
        ExitGameController.Show();
    }

    public void Close() => controller?.OnBackButton();
}
