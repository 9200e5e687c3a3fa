/*
 * Runs one prompt for an emailed code and reports each step to tracking. The constructor records
 * the view; SubmitCode then has submitFunc judge each code, and only a right one completes
 * CompletionTask with credentials. Cancel completes it with null instead. A wrong code leaves the
 * task open for another try, and once the task is complete neither Cancel nor SubmitCode changes
 * the outcome.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

public sealed class QuarnAccountAuthCodeFlow : QuarnAccountAuthCodeFlowBase
{
    /// <summary>
    /// Created without RunContinuationsAsynchronously, so code awaiting CompletionTask can run
    /// inside Cancel or SubmitCode before these return.
    /// </summary>
    private readonly TaskCompletionSource<LoginCredentials?> completionSource = new();
    private readonly AuthenticationFlowTrackingBase tracking;
    private readonly Func<LoginCredentials, Task<Result<LoginCredentials, AuthSecretError>>> submitFunc;
    private readonly Func<Task<Result<IdentityServiceError>>> requestAuthCode;

    /// <param name="authMethod">What the player signs in with.</param>
    /// <param name="tracking">Hears of every step.</param>
    /// <param name="identifier">The address.</param>
    /// <param name="authContext">What the code is for.</param>
    /// <param name="submitFunc">Judges a code.</param>
    /// <param name="requestAuthCode">Has another one sent.</param>
    public QuarnAccountAuthCodeFlow(
        AuthenticationMethod authMethod,
        AuthenticationFlowTrackingBase tracking,
        string identifier,
        AuthContext authContext,
        Func<LoginCredentials, Task<Result<LoginCredentials, AuthSecretError>>> submitFunc,
        Func<Task<Result<IdentityServiceError>>> requestAuthCode)
    {
        (AuthMethod, this.tracking, Identifier, AuthContext) = (authMethod, tracking, identifier, authContext);
        (this.submitFunc, this.requestAuthCode) = (submitFunc, requestAuthCode);
        // Has to come after the assignments above, since Track reads both the tracking field and
        // AuthContext.
        Track(TrackPromptAction.View);
    }

    /// <summary>The address with the right code; null when the player gave up.</summary>
    public Task<LoginCredentials?> CompletionTask => completionSource.Task;

    public override string Identifier { get; }

    public override bool Optional => AuthContext == AuthContext.Create;

    public override AuthContext AuthContext { get; }

    public override bool RequestAuthCodeIsNull => requestAuthCode is null;

    public override AuthenticationMethod AuthMethod { get; }

    /// <summary>
    /// Groups contexts for tracking more coarsely than Optional does: Create and Verify both give
    /// OptionalVerification, though Optional is true for Create alone.
    /// </summary>
    public TrackAuthCodeReason TrackReason
    {
        get
        {
            switch (AuthContext)
            {
                case AuthContext.Create or AuthContext.Verify:
                    return TrackAuthCodeReason.OptionalVerification;
                case AuthContext.Recover:
                    return TrackAuthCodeReason.LoginExisting;
                case AuthContext.SecurityChallenge:
                    return TrackAuthCodeReason.SecurityChallenge;
                case AuthContext.ChangeEmail:
                    return TrackAuthCodeReason.UpdateEmail;
                // Track reads this property for each step, so an unlisted context logs the error
                // on each of them and still gets tracked.
                default:
                    Log<QuarnAccountAuthCodeFlow>.Error(
                        "Unexpected AuthContext: {0} defaulting to  TrackAuthCodeReason.LoginExisting", AuthContext);
                    return TrackAuthCodeReason.LoginExisting;
            }
        }
    }

    /// <summary>
    /// A call after the end is logged and dropped, because SetResult would throw on a completed
    /// task.
    /// </summary>
    public override void Cancel()
    {
        if (completionSource.Task.IsCompleted)
        {
            Log<QuarnAccountAuthCodeFlow>.Error("Auth code flow: Cancel Return - Completed/Faulted/Canceled task");
            return;
        }

        Track(TrackPromptAction.Cancel);
        completionSource.SetResult(null);
    }

    public override async Task<Result<AuthSecretError>> SubmitCode(string? code)
    {
        // Refused without tracking, as is an empty code below; Submit is counted only for a code
        // that goes to submitFunc.
        if (completionSource.Task.IsCompleted)
        {
            return Result<AuthSecretError>.Error(AuthSecretError.Invalid);
        }

        if (string.IsNullOrEmpty(code))
        {
            return Result<AuthSecretError>.Error(AuthSecretError.Preconditions);
        }

        Track(TrackPromptAction.Submit);
        // The method is fixed to the email code here, whatever AuthMethod says; AuthMethod only
        // tells how the player is signing in.
        var credentials = new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, Identifier, code);
        var result = await submitFunc(credentials);
        if (!result.IsSuccessful)
        {
            Track(TrackPromptAction.Fail, result.ErrorValue.ToString());
            return Result<AuthSecretError>.Error(result.ErrorInfo);
        }

        Track(TrackPromptAction.Success);
        // Cancel may have ended the prompt while submitFunc was awaited. TrySetResult then keeps
        // the null already there, where SetResult would throw.
        completionSource.TrySetResult(credentials);
        return Result<AuthSecretError>.Success();
    }

    /// <summary>
    /// Needs a requestAuthCode delegate; RequestAuthCodeIsNull tells beforehand whether there is
    /// one. The step is tracked before the request, whatever its outcome.
    /// </summary>
    public override Task<Result<IdentityServiceError>> ResendCode()
    {
        Track(TrackPromptAction.Resend);
        return requestAuthCode();
    }

    private void Track(TrackPromptAction action, string? context = null) => tracking.AuthCode(TrackReason, action, context);
}
