/*
 * Supplies the compliance dialog with text keys and addresses, worked out at each read from the
 * state and the settings. Before Initialize there is no model and the state is Clear, so keys and
 * addresses are empty strings.
 */
namespace Spirefold;

/// <summary>A suspended or deleted account, and where the player can ask about it.</summary>
public sealed class ComplianceViewModel : ViewModelBase
{
    private ModelRoot? game;

    public ComplianceState ComplianceState { get; private set; }

    public string TitleLocKey => KeyOf("Title");

    public string BodyLocKey => KeyOf("Body");

    public string CustomerServiceUrl => Read(Settings.CustomerServiceUrl);

    public string ToSUrl => Read(Settings.TermsOfServiceUrl);

    /// <summary>Whether there is a place to ask at.</summary>
    public bool HasPortal => Read(Settings.CompliancePortalURL).Length > 0;

    /// <summary>The support asks for it, also when there is no network.</summary>
    public string Pid => game?.LocalPlayerInfo.Pid.Value is { } player && player != default ? player.ToString() : ClientPackages.InstanceOrNull?.GetLastPlayer() ?? "";

    public void Initialize(ModelRoot modelRoot, ComplianceState state)
    {
        ArgumentNullException.ThrowIfNull(modelRoot);
        base.Initialize(null, []);
        (game, ComplianceState) = (modelRoot, state);
        // Must follow the assignment above: the computed properties announce no change themselves,
        // and listeners would read old values.
        NotifyAllPropertiesChanged();
    }

    public void Leave() => BackButtonStack.ExitGame();

    /// <summary>
    /// Nobody awaits the task, so LogExceptions takes its failures. Taps during a running request
    /// end at once in OpenPortalUrlAsync.
    /// </summary>
    public void OnTap_CheckStatus() => game?.ComplianceHelper.OpenPortalUrlAsync(ComplianceCategoryKeys.GDPR).LogExceptions();

    /// <summary>
    /// Suspend with "Title" gives "Compliance_Suspended_Title"; both deletion states share one
    /// text.
    /// </summary>
    private string KeyOf(string part) => ComplianceState switch
    {
        ComplianceState.Suspend => "Compliance_Suspended_" + part,
        ComplianceState.PendingDeletion => "Compliance_PendingDeletion_" + part,
        ComplianceState.Delete or ComplianceState.DeleteNow => "Compliance_Deleted_" + part,
        _ => "",
    };

    private string Read(SettingName setting) => game?.ProtoDB.GetSetting(setting)?.stringValue ?? "";
}
