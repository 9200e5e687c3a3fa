/*
 * Shows the terms of service in one of two wordings and commits the player's acceptance.
 * Initialize must come first: until it has set game, Title and BodyText are empty and a tap on
 * accept does nothing. It also sets isUpdate and versionToAccept, which steer texts and tracking.
 * Accept commits the transaction and, only on success, calls the close callback.
 */
using Quarn.Content.QLocalization;
using Quarn.Metrics.QTrack;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The terms of service: for a new player, or for one who has accepted earlier ones.</summary>
public sealed class TermsOfServiceViewModel : ViewModelBase
{
    private static readonly TextName NewTitle = new("MainScreen", "TOS_Title_NewInstall");
    private static readonly TextName NewBody = new("MainScreen", "TOS_Body_NewInstall");
    private static readonly TextName UpdateTitle = new("MainScreen", "TOS_Title_Update");
    private static readonly TextName UpdateBody = new("MainScreen", "TOS_Body_Update");

    private ModelRoot? game;
    private Action? close;
    private bool isUpdate;
    private bool tapHandled;
    private int versionToAccept;

    [Authored] public SceneObject? Spinner { get; set; }

    public string Title => game is null ? "" : GameHelper.T(isUpdate ? UpdateTitle : NewTitle);

    public string BodyText => game is null ? "" : GameHelper.T2(
        isUpdate ? UpdateBody : NewBody,
        "ToSUrl",
        game.ProtoDB.GetSetting(Settings.TermsOfServiceUrl)?.stringValue ?? "",
        "PPUrl",
        game.ProtoDB.GetSetting(Settings.PrivacyPolicyUrl)?.stringValue ?? "");

    private static LocaleSelector Locales => ClientPackages.Instance.Localization.LocaleSelector;

    public void Initialize(ModelRoot modelRoot, Action close)
    {
        ArgumentNullException.ThrowIfNull(modelRoot);
        ArgumentNullException.ThrowIfNull(close);
        (game, this.close) = (modelRoot, close);
        // An accepted version of 2 gives the update texts, 0 those of a new install. It is read
        // once, so the commit can't change the wording or the tracking of the "accept" that
        // follows it.
        isUpdate = TermsOfServiceDialogController.GetAcceptedVersion(modelRoot) > 0;
        versionToAccept = modelRoot.ProtoDB.GetSetting(Settings.TermsOfServiceVersion);
        ShowSpinner(false);
        base.Initialize(null, []);
        NotifyAllPropertiesChanged();
        Track("view");
        // The texts are looked up at each read, so a new language needs only a notification.
        Locales.LocaleChanged += OnLocaleChanged;
    }

    public void OnTap_Accept() => Accept().LogExceptions();

    public void Leave() => BackButtonStack.ExitGame();

    /// <summary>Taken, and nothing happens.</summary>
    public bool OnBackButton() => true;

    protected override void OnDestroy()
    {
        // Locales goes through ClientPackages.Instance, so the handler is taken off only while the
        // packages exist.
        if (ClientPackages.InstanceOrNull is not null)
        {
            Locales.LocaleChanged -= OnLocaleChanged;
        }

        base.OnDestroy();
    }

    private async Task Accept()
    {
        if (tapHandled || game is null)
        {
            return;
        }

        // Set before the await, so that a second tap during the commit returns at once.
        tapHandled = true;
        try
        {
            var result = await UITransactionAsyncAwaitWrapper.PerformAsyncWait(game.TransactionProcessor.CommitAsync(new AcceptTermsOfService()), Spinner);
            if (result.ResultType == CommitResultType.Success)
            {
                Track("accept");
                close?.Invoke();
            }
        }
        finally
        {
            // Runs after a failed commit or an exception too: the dialog is then still open, and
            // the player can tap again.
            ShowSpinner(false);
            tapHandled = false;
        }
    }

    private void Track(string action)
    {
        if (isUpdate)
        {
            StatManager.TrackCount("dialog", "tos_update", action, versionToAccept);
        }
        else
        {
            StatManager.TrackCount("dialog", "terms_of_service", action, 1);
        }

        // The milestone belongs to an accepted update alone, while the event below goes out for
        // views and first acceptances too.
        if (isUpdate && action == "accept")
        {
            StatManager.TrackMilestone("accept_tos_update", "1", game, isRepeatingMilestone: false).LogExceptions();
        }

        ClientPackages.Instance.QTrackPackage.TermsOfService.LogEvent(new QTrackTermsOfServiceAction { Action = action });
    }

    private void ShowSpinner(bool isShown)
    {
        if (Spinner != null)
        {
            Spinner.Active = isShown;
        }
    }

    private void OnLocaleChanged(object? sender, LocaleChangedEventArgs args) => NotifyAllPropertiesChanged();
}
