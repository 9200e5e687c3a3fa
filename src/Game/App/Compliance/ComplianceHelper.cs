using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Stops the game for suspended and deleted accounts, also without a network: the device remembers what the services said last.
/// And opens the page on which players see and delete what is stored about them.
/// </summary>
public sealed class ComplianceHelper : IDisposable
{
    private readonly ModelRoot game;
    private readonly CompliancePortal portal;
    private string userPin = "";
    private bool fetchingPin;

    public ComplianceHelper(ModelRoot modelRoot, ServiceClientBase serviceClient)
    {
        ArgumentNullException.ThrowIfNull(modelRoot);
        ArgumentNullException.ThrowIfNull(serviceClient);
        game = modelRoot;
        portal = new CompliancePortal(serviceClient, modelRoot);
        Flag.Changed += OnFlagChanged;
    }

    private Observable<int> Flag => game.LocalPlayerInfo.Blob.ComplianceFlag;

    public static ComplianceState GetComplianceState(ComplianceCategoryKeys category) => (ComplianceState)Preferences.GetInt(category.ToString());

    public static void UpdateComplianceState(ComplianceState state) => UpdateComplianceState(ComplianceCategoryKeys.GDPR, state);

    public static void UpdateComplianceState(ComplianceCategoryKeys category, ComplianceState value)
    {
        if (GetComplianceState(category) != value)
        {
            Preferences.Set(category.ToString(), (int)value);
            PlayerPrefsUtils.Save(nameof(ComplianceHelper));
        }
    }

    public static bool IsComplianceState(ComplianceState state) => GetComplianceState(ComplianceCategoryKeys.GDPR) == state;

    public static void ClearLocalNotifs()
    {
        QuarnLocalNotifications.ClearNotifications();
        QuarnLocalNotifications.CancelAllLocalNotifications();
    }

    /// <summary>True when the player may not play. The reason is on the screen then.</summary>
    public bool CheckGdprFlag()
    {
        if (game.NetStatus.IsOnline)
        {
            UpdateComplianceState((ComplianceState)Flag.Value);
        }

        var state = GetComplianceState(ComplianceCategoryKeys.GDPR);
        if (state < ComplianceState.Suspend)
        {
            ComplianceDialogController.Hide();
            return false;
        }

        ComplianceDialogController.Show(state);
        if (state > ComplianceState.PendingDeletion)
        {
            DeleteAllUserData();
        }

        ClearLocalNotifs();
        return true;
    }

    /// <summary>Deletes what the game has stored about the player, and nothing else: the folder may be one of the player's own.</summary>
    public void DeleteAllUserData()
    {
        game.TransactionProcessor.SuspendAsync().LogExceptions();
        Preferences.DeleteAll();
        PlayerPrefsUtils.Save("deleteAllUserData");
        ClientPackages.InstanceOrNull?.ForgetTracked();
        string[] folders = [ModelRoot.SaveFolder, AccountPreferences.Folder, LocalHome.Folder, BrindleMatchDlcConfig.DLCCachePath];
        var purchases = ClientPackages.InstanceOrNull?.Payments.Settings.GetStoredFiles() ?? [];
        foreach (var path in (IEnumerable<string>)[.. folders, .. ClientPackages.TrackedFolders, .. purchases, DataFolder.LogFile, DataFolder.OlderLogFile])
        {
            Delete(path);
        }
    }

    /// <summary>One call at a time; a second one ends at once.</summary>
    public async Task OpenPortalUrlAsync(ComplianceCategoryKeys complianceType)
    {
        if (fetchingPin)
        {
            return;
        }

        fetchingPin = true;
        try
        {
            ClearCachedPin();
            var pin = await GetCachedPin();
            if (pin.Length == 0 && IsComplianceState(ComplianceState.DeleteNow))
            {
                CheckGdprFlag();
            }

            portal.Open(complianceType, pin);
        }
        finally
        {
            fetchingPin = false;
        }
    }

    /// <summary>The pin that was fetched last, or a new one. Empty when the service gives none.</summary>
    public async Task<string> GetCachedPin() => userPin = userPin.Length > 0 ? userPin : await portal.GetPin();

    /// <summary>A pin opens the page once.</summary>
    public void ClearCachedPin() => userPin = "";

    public void Dispose() => Flag.Changed -= OnFlagChanged;

    private static void Delete(string path)
    {
        try
        {
            if (Directory.Exists(path))
            {
                Directory.Delete(path, recursive: true);
            }
            else if (File.Exists(path))
            {
                File.Delete(path);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log<ComplianceHelper>.Error(exception, "{0} could not be deleted.", path);
        }
    }

    private void OnFlagChanged(object? sender, EventArgs? args) => CheckGdprFlag();
}
