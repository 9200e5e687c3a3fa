using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Sound and music, the legal pages and the support desk.</summary>
public sealed class SettingsDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> SettingsDialog = new("SettingsDialog");

    // The switches are set to their state before that, which is no choice of the player's.
    private bool initialized;
    private bool findsCity;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => SettingsDialog;

    /// <summary>To what its rows lead to.</summary>
    protected override bool GivesWay => true;

    public static void Show() => ToDoList.Add(new SettingsDialogController());

    /// <summary>For who has a city on another computer.</summary>
    public static void ShowToFindCity() => ToDoList.Add(new SettingsDialogController { findsCity = true });

    /// <summary>With or without a frame, now and from the next start on.</summary>
    public static void FillScreen(bool isFull)
    {
        Screen.IsFull = isFull;
        PlayerPrefsManager.FullScreen = isFull;
    }

    public void ToggleAudioMusic(bool value)
    {
        if (initialized)
        {
            ModelRoot.Instance.GameSounds.SetMusicMuted(!value, Name);
        }
    }

    public void ToggleAudioSoundEffects(bool value)
    {
        if (initialized)
        {
            ModelRoot.Instance.GameSounds.SetSFXMuted(!value, Name);
        }
    }

    public void ToggleFullScreen(bool value)
    {
        if (initialized)
        {
            FillScreen(value);
        }
    }

    public void ToggleGyroCamera(bool value)
    {
        if (initialized)
        {
            GameboardCameraSystem.Instance.SetGyroCamera(value);
        }
    }

    public void ShowLegalTermsOfService() => Open(Settings.TermsOfServiceUrl);

    public void ShowLegalPrivacyPolicy() => Open(Settings.PrivacyPolicyUrl);

    public void ShowSupport() => Open(Settings.CustomerServiceUrl);

    public void ShowPersonalDataRequest() => ModelRoot.Instance.ComplianceHelper.OpenPortalUrlAsync(ComplianceCategoryKeys.GDPR).LogExceptions();

    /// <summary>Whether there is such a page.</summary>
    internal static bool HasAddress(SettingName setting) => ModelRoot.Instance.ProtoDB.GetSetting(setting) is { stringValue.Length: > 0 };

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<SettingsDialogViewModel>(go, viewModel =>
        {
            viewModel.Initialize(this);
            initialized = true;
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
