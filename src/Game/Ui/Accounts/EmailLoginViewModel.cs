using System.Collections;
using Quarn.Authentication;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The question for an e-mail address. What was typed stays until it is accepted; closed without that, it gives up.
/// </summary>
public sealed class EmailLoginViewModel : ViewModelBase
{
    private static readonly Dictionary<LoginError, ErrorState> Errors = new()
    {
        [LoginError.InvalidEmailAddress] = ErrorState.InvalidEmailAddress,
        [LoginError.UndeliverableEmailAddress] = ErrorState.InvalidEmailAddress,
        [LoginError.RecoveringUndeliverableEmailAddress] = ErrorState.InvalidEmailAddress,
        [LoginError.AuthMethodAlreadyAttached] = ErrorState.EmailAddressAlreadyUsed,
        [LoginError.NoConnection] = ErrorState.NoConnection,
        [LoginError.RequestDenied] = ErrorState.TooManyCodes,
    };

    private State state;
    private ErrorState? errorState;
    private QuarnAccountLoginFlowBase? accountFlow;
    private TaskCompletionSource<string?>? loginTaskSource;
    private string? result;
    private bool abort;
    private bool isWorking;

    public enum State
    {
        Login,
        ChangeEmail,

        /// <summary>With a word about what an account is.</summary>
        LearnMore,
    }

    public enum ErrorState
    {
        None,
        EmptyEmailAddress,
        InvalidEmailAddress,
        GenericError,
        EmailAddressAlreadyUsed,
        NoConnection,
        TooManyCodes,
    }

    [Authored] public TextField? InputField { get; set; }

    public State GetState => state;

    public ErrorState GetErrorState => errorState ?? ErrorState.None;

    /// <summary>The service is asked.</summary>
    public bool IsWorking { get => isWorking; private set => SetProperty(ref isWorking, value); }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<State, UIContext, QuarnAccountLoginFlowBase, TaskCompletionSource<string?>>(
            models, out state, out var context, out accountFlow, out loginTaskSource))
        {
            LogInvalidArguments();
            return;
        }

        context.QISLearnMore = false;
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    /// <summary>Whoever goes on typing has read the error.</summary>
    public void OnInputChanged()
    {
        if (InputField is { Text.Length: > 0 })
        {
            SetError(ErrorState.None);
        }
    }

    public void OnLearnMorePressed()
    {
        state = State.LearnMore;
        NotifyPropertyChanged(nameof(GetState));
    }

    public void OnConfirmPressed()
    {
        if (!IsWorking)
        {
            Submit(InputField?.Text.Trim() ?? "").LogExceptions();
        }
    }

    public void OnCloseClicked() => DialogBase.Close(SceneObject);

    /// <summary>Gives up after the next address that isn't accepted.</summary>
    public void OnAbortClicked() => abort = true;

    /// <summary>The player can type at once, also when he comes back to it.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(BeginTyping());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (result is null)
        {
            accountFlow?.Cancel();
        }

        loginTaskSource?.TrySetResult(result);
    }

    private IEnumerator BeginTyping()
    {
        yield return null;
        InputField?.BeginEditing();
    }

    private async Task Submit(string address)
    {
        if (address.Length == 0)
        {
            SetError(ErrorState.EmptyEmailAddress);
            InputField?.BeginEditing();
            return;
        }

        SetError(ErrorState.None);
        IsWorking = true;
        try
        {
            var answer = await accountFlow!.SubmitIdentifier(address);
            if (IsDestroyed)
            {
                return;
            }

            if (answer.IsSuccessful)
            {
                Accept(address);
            }
            else
            {
                answer.ErrorValue.Match(
                    _ =>
                    {
                        accountFlow.Fail(answer.ErrorInfo);
                        Accept(address);
                    },
                    error => Refuse(error.LoginError, isCancelled: answer.ErrorInfo.InnerError is null));
            }
        }
        finally
        {
            IsWorking = false;
        }
    }

    private void Accept(string address)
    {
        result = address;
        DialogBase.Close(SceneObject);
    }

    /// <param name="error">Why the address was not accepted.</param>
    /// <param name="isCancelled">The player gave up a further question, and needs no word about it.</param>
    private void Refuse(LoginError error, bool isCancelled)
    {
        SetError(error == LoginError.SecuringCanceledLogin && isCancelled ? ErrorState.None : Errors.GetValueOrDefault(error, ErrorState.GenericError));
        if (abort)
        {
            DialogBase.Close(SceneObject);
        }
        else
        {
            InputField?.BeginEditing();
        }
    }

    private void SetError(ErrorState error)
    {
        errorState = error == ErrorState.None ? null : error;
        NotifyPropertyChanged(nameof(GetErrorState));
    }
}
