/*
 * Runs one prompt for an address and hands accepted input to submitFunc, which carries out the
 * rest of the sign-in. The task behind CompletionTask is the shared state: success, Cancel or Fail
 * completes it, and the first of them wins. A failed submission goes back to its caller only and
 * leaves the prompt open. Steps are tracked from the constructor on, either as email edits or as
 * sign-in steps.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;

public sealed class QuarnAccountLoginFlow : QuarnAccountLoginFlowBase
{
    private readonly TaskCompletionSource<AttachResult> taskSource = new();
    private readonly AuthenticationMethod authMethod;
    private readonly AuthenticationFlowTrackingBase tracking;
    private readonly bool isUpdateEmailFlow;
    private readonly Func<LoginCredentials, Task<AttachResult>> submitFunc;

    /// <param name="authMethod">What the player signs in with.</param>
    /// <param name="tracking">Hears of every step.</param>
    /// <param name="isUpdateEmailFlow">The address takes the place of the account's.</param>
    /// <param name="submitFunc">What happens with an address that looks like one.</param>
    public QuarnAccountLoginFlow(
        AuthenticationMethod authMethod, AuthenticationFlowTrackingBase tracking, bool isUpdateEmailFlow, Func<LoginCredentials, Task<AttachResult>> submitFunc)
    {
        (this.authMethod, this.tracking, this.isUpdateEmailFlow, this.submitFunc) = (authMethod, tracking, isUpdateEmailFlow, submitFunc);
        Track(TrackPromptAction.View);
    }

    public Task<AttachResult> CompletionTask => taskSource.Task;

    public override void Cancel()
    {
        if (IsOver("Cancel"))
        {
            return;
        }

        Track(TrackPromptAction.Cancel);
        taskSource.SetResult(Refuse(LoginError.SecuringCanceledLogin));
    }

    /// <summary>
    /// Checks for the end first, then for the argument. A null errorInfo sets nothing, so the
    /// prompt stays open.
    /// </summary>
    public override void Fail(ErrorInfo<Either<AttachConflict, LoginErrorInfo>>? errorInfo)
    {
        if (!IsOver("Fail") && Preconditions.NotNull(errorInfo, "errorInfo"))
        {
            taskSource.SetResult(AttachResult.Error(errorInfo!));
        }
    }

    /// <summary>
    /// Bad input comes back as an error result and is not set on the task, so the player can
    /// correct it and submit again.
    /// </summary>
    public override async Task<AttachResult> SubmitIdentifier(string? identifier)
    {
        if (taskSource.Task.IsCompleted)
        {
            return Refuse(LoginError.Unknown);
        }

        if (string.IsNullOrEmpty(identifier))
        {
            return Refuse(LoginError.Preconditions);
        }

        Track(TrackPromptAction.Submit);
        var credentials = new LoginCredentials(authMethod, identifier, secret: null);
        // The format is checked only for methods that IsEmail accepts; other identifiers go to
        // submitFunc as they are.
        if (AuthenticationFlowUtils.IsEmail(authMethod) && !AuthenticationFlowUtils.IsValidEmail(identifier))
        {
            Track(TrackPromptAction.Fail, nameof(LoginError.InvalidEmailAddress));
            return Refuse(LoginError.InvalidEmailAddress, credentials);
        }

        // Success here means the address passed the checks, not that the sign-in worked: it is
        // tracked before submitFunc runs, whose own outcome isn't tracked here.
        Track(TrackPromptAction.Success);
        var result = await submitFunc(credentials);
        if (result.PeekSuccessful())
        {
            // Cancel or Fail may have completed the task during the await. Their result then
            // stands for CompletionTask, while this caller still gets the one from submitFunc.
            taskSource.TrySetResult(result);
        }

        return result;
    }

    private static AttachResult Refuse(LoginError error, LoginCredentials? credentials = null) => AttachResult.Error(new LoginErrorInfo(error, credentials));

    /// <summary>
    /// Logs when the prompt has ended, which suits Cancel and Fail; SubmitIdentifier tests the task
    /// itself and answers with an error instead.
    /// </summary>
    private bool IsOver(string operation)
    {
        if (taskSource.Task.IsCompleted)
        {
            Log<QuarnAccountLoginFlow>.Error("Account login flow: {0} Return - Completed/Faulted/Canceled task", operation);
        }

        return taskSource.Task.IsCompleted;
    }

    /// <summary>
    /// Reads fields set in the constructor, so the first call there must follow their assignment.
    /// Email edits are reported without the authentication method.
    /// </summary>
    private void Track(TrackPromptAction action, string? context = null)
    {
        if (isUpdateEmailFlow)
        {
            tracking.EmailEditAction(action, context);
        }
        else
        {
            tracking.FlowStep(authMethod, TrackFlowState.Connect, action, context);
        }
    }
}
