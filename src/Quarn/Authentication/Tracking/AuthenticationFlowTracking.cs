using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Track;

namespace Quarn.Authentication;

/// <summary>Counts each step. The value is the step's number since the program began.</summary>
/// <param name="count">Takes a counter's name, the value and what is counted.</param>
public sealed class AuthenticationFlowTracking(Action<string, long, Taxonomy> count) : AuthenticationFlowTrackingBase
{
    public const string CounterAuth = "qis_auth";
    public const string CounterUpdate = "qis_update";
    public const string KingdomSettings = "settings_manage";

    private int sessionCounter = 1;

    public AuthenticationFlowTracking(TrackServiceBase trackService)
        : this((counter, value, taxonomy) => trackService.LogCount(counter, value, taxonomy).IgnoreErrors())
    {
    }

    public override void FlowStep(AuthenticationMethod authMethod, TrackFlowState flowState, TrackPromptAction promptAction, string? contextOrError = null) =>
        CountAuth(new(TrackText.Of(authMethod), TrackText.Of(flowState), TrackText.Of(promptAction), contextOrError, GetStep(flowState, promptAction)));

    public override void FlowStep(TrackQisAccount qisAccount, TrackFlowState flowState, TrackPromptAction promptAction, string? contextOrError = null) =>
        CountAuth(new(TrackText.Of(qisAccount), TrackText.Of(flowState), TrackText.Of(promptAction), contextOrError, GetStep(flowState, promptAction)));

    public override void AuthCode(TrackAuthCodeReason reason, TrackPromptAction promptAction, string? contextOrError = null) =>
        CountAuth(new("auth_code", TrackText.Of(reason), TrackText.Of(promptAction), contextOrError));

    public override void EmailLink(TrackEmailLinkReason reason, TrackPromptAction promptAction) =>
        CountAuth(new("email_link", TrackText.Of(reason), TrackText.Of(promptAction)));

    public override void RecoverPrompt(AttachConflict attachConflict, TrackPromptAction promptAction, string? contextOrError = null)
    {
        if (Preconditions.NotNull(attachConflict, "attachConflict"))
        {
            var method = TrackText.Of(attachConflict.LoginCredentials?.Type ?? default);
            CountAuth(new(method, "confirmation_switch_existing", TrackText.Of(promptAction), contextOrError));
        }
    }

    public override void SecurityChallengePrompt(
        TrackPromptAction promptAction, SecurityMethodChoice? securityMethodChoice = null, string? contextOrError = null) => CountAuth(
        securityMethodChoice is { } choice
            ? new("security_challenge", "todo_reason", TrackText.Of(promptAction), TrackText.Of(choice), contextOrError)
            : new("security_challenge", "todo_reason", TrackText.Of(promptAction), contextOrError));

    public override void CaptchaChallengePrompt(TrackPromptAction promptAction, CaptchaChallengeFlowError? error = null)
    {
        var number = error is { } e ? ConvertInvariant.ToString((int)e) : null;
        CountAuth(new("captcha", null, TrackText.Of(promptAction), number, number));
    }

    public override void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource) =>
        CountAuth(new("signup", null, "view", TrackText.Of(promptSource), "2"));

    public override void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource, AuthenticationMethod? authMethod) =>
        CountAuth(new("signup", authMethod is { } method ? TrackText.Of(method) : "guest_login", "submit", TrackText.Of(promptSource), "2"));

    public override void SettingsAction(TrackSettingsAction settingsAction) =>
        Count(CounterUpdate, new(KingdomSettings, TrackText.Of(settingsAction), "submit", null, "2"));

    public override void SettingsAction(TrackSettingsAction settingsFlowState, TrackPromptAction settingsPromptAction, string? contextOrError = null) =>
        Count(CounterUpdate, new(KingdomSettings, TrackText.Of(settingsFlowState), TrackText.Of(settingsPromptAction), contextOrError, "2"));

    public override void EmailEditAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, new("email_edit", "update", TrackText.Of(action), contextOrError, GetEditStep(action)));

    public override void EmailEditVerifyAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, new("email_edit", "email_updated", TrackText.Of(action), contextOrError, "4"));

    protected override void Dispose(bool disposing)
    {
    }

    private static string GetStep(TrackFlowState state, TrackPromptAction action)
    {
        var first = state switch
        {
            TrackFlowState.Refresh => 0,
            TrackFlowState.Connect or TrackFlowState.ConnectFrictionless => 3,
            TrackFlowState.CreateConfirm or TrackFlowState.FrictionlessChoice => 6,
            TrackFlowState.Create => 9,
            TrackFlowState.RecoverWithCredentials or TrackFlowState.AccountRecovery => 12,
            TrackFlowState.Logout => 15,
            TrackFlowState.Verify => 18,
            _ => TrackText.Unexpected(state, -9),
        };
        return ConvertInvariant.ToString(first + action switch
        {
            TrackPromptAction.View => 0,
            TrackPromptAction.Cancel or TrackPromptAction.Submit => 1,
            _ => 2,
        });
    }

    private static string GetEditStep(TrackPromptAction action) => action switch
    {
        TrackPromptAction.View => "1",
        TrackPromptAction.Cancel or TrackPromptAction.Submit or TrackPromptAction.Resend => "2",
        TrackPromptAction.Success or TrackPromptAction.Fail => "3",
        _ => TrackText.Unexpected(action, "unknown_action"),
    };

    private void CountAuth(Taxonomy taxonomy) => Count(CounterAuth, taxonomy);

    private void Count(string counter, Taxonomy taxonomy) => count(counter, sessionCounter++, taxonomy);
}
