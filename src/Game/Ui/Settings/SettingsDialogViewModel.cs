using Spirefold.Engine;

namespace Spirefold;

public sealed class SettingsDialogViewModel : ViewModelBase
{
    private SettingsDialogController? controller;

    [Authored] public AccountRowViewModel? AccountRow { get; set; }

    public bool HasAccounts => SocialLoginViewModel.AreAccountsOffered;

    public bool AudioMusic => PlayerPrefsManager.MuteMusic != true;

    public bool AudioSoundEffects => PlayerPrefsManager.MuteSFX != true;

    // A key changes it too.
    [Observe(ObserveFrequency.Frame)]
    public bool FullScreen => Screen.IsFull;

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
        SetupObservableProperties();
        Initialize(null, null);
        this.controller = controller;
        AccountRow?.Initialize(this, [ModelRoot.Instance]);
        NotifyAllPropertiesChanged();
    }

    public void ToggleAudioMusic(bool value) => controller?.ToggleAudioMusic(value);

    public void ToggleAudioSoundEffects(bool value) => controller?.ToggleAudioSoundEffects(value);

    public void ToggleFullScreen(bool value) => controller?.ToggleFullScreen(value);

    public void ToggleGyroCamera(bool value) => controller?.ToggleGyroCamera(value);

    public void ShowLegalTermsOfService() => controller?.ShowLegalTermsOfService();

    public void ShowLegalPrivacyPolicy() => controller?.ShowLegalPrivacyPolicy();

    public void ShowSupport() => controller?.ShowSupport();

    public void ShowPersonalDataRequest() => controller?.ShowPersonalDataRequest();

    /// <summary>Asks first.</summary>
    public void Leave()
    {
        Close();
        ExitGameController.Show();
    }

    public void Close() => controller?.OnBackButton();
}
