using System.Collections;
using Quarn.Authentication;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The question for the code that was sent to an address. Closed without the right one, it gives up.</summary>
public sealed class EmailVerifyViewModel : ViewModelBase
{
    private const int CodeLength = 6;

    /// <summary>In seconds. Mail takes a while, and a new code ends the last one.</summary>
    private const float BetweenCodes = 30;

    private static readonly Dictionary<AuthSecretError, ErrorState> Errors = new()
    {
        [AuthSecretError.Invalid] = ErrorState.InvalidSecret,
        [AuthSecretError.NotFound] = ErrorState.AccountNotFound,
        [AuthSecretError.Inactive] = ErrorState.InactiveAccount,
        [AuthSecretError.ServerInternal] = ErrorState.InternalError,
        [AuthSecretError.Expired] = ErrorState.ExpiredSecret,
        [AuthSecretError.RequestDenied] = ErrorState.TooManyCodes,
    };

    private State state;
    private ErrorState? errorState;
    private QuarnAccountAuthCodeFlowBase? authCodeFlow;
    private TaskCompletionSource<string?>? loginTaskSource;
    private string? result;
    private string? refused;
    private double nextCodeAt;
    private bool isWorking;

    public enum State
    {
        /// <summary>The city has the address already; the code proves it.</summary>
        LoginNew,
        LoginExisting,
        LoginImplicit,
        ChangeEmailCurrent,
        ChangeEmailNew,
    }

    public enum ErrorState
    {
        None,
        InactiveAccount,
        EmptySecret,
        InvalidSecret,
        AccountNotFound,
        InternalError,
        UnknownError,

        /// <summary>Good news: a new code is on its way.</summary>
        ResentCode,

        /// <summary>It was too old, or tried too often. A new one is on its way.</summary>
        ExpiredSecret,
        TooManyCodes,
    }

    [Authored] public TextField? InputField { get; set; }

    [Authored] public CodeCells? Cells { get; set; }

    public State GetState => state;

    public ErrorState GetErrorState => errorState ?? ErrorState.None;

    /// <summary>The player can prove the address another time.</summary>
    public bool IsOptional { get; private set; }

    public string GetEmail { get; private set; } = "";

    [Observe(ObserveFrequency.Second)]
    public int SecondsToNextCode => Math.Max(0, (int)Math.Ceiling(nextCodeAt - Clock.Real));

    [Observe(ObserveFrequency.Second)]
    public bool CanResend => SecondsToNextCode == 0;

    /// <summary>The service is asked.</summary>
    public bool IsWorking { get => isWorking; private set => SetProperty(ref isWorking, value); }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<State, string, UIContext, QuarnAccountAuthCodeFlowBase, TaskCompletionSource<string?>>(
            models, out state, out var address, out _, out authCodeFlow, out loginTaskSource))
        {
            LogInvalidArguments();
            return;
        }

        (GetEmail, IsOptional) = (address, state == State.LoginNew);
        nextCodeAt = Clock.Real + BetweenCodes;
        SetupObservableProperties();
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    /// <summary>
    /// A code that is pasted may have spaces in it. Whoever goes on typing has read the error, and begins another code behind the refused one.
    /// </summary>
    public void OnInputChanged()
    {
        if (InputField is not { Text.Length: > 0 } field)
        {
            return;
        }

        var typed = refused is not null && field.Text.Length > refused.Length && field.Text.StartsWith(refused, StringComparison.Ordinal)
            ? field.Text[refused.Length..]
            : field.Text;
        refused = null;
        var digits = string.Concat(typed.Where(char.IsAsciiDigit).Take(CodeLength));
        if (digits != field.Text)
        {
            field.Text = digits;
        }

        SetError(ErrorState.None);
    }

    public void OnConfirmPressed()
    {
        if (!IsWorking)
        {
            Submit(InputField?.Text.Trim() ?? "").LogExceptions();
        }
    }

    public void OnResendClicked()
    {
        if (CanResend && !IsWorking)
        {
            Resend().LogExceptions();
        }
    }

    public void OnCloseClicked() => DialogBase.Close(SceneObject);

    public void OnAbortClicked() => OnCloseClicked();

    /// <summary>The player can type at once, also when he comes back to it.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(BeginTyping());
    }

    protected override void OnDestroy()
    {
        if (result is null)
        {
            authCodeFlow?.Cancel();
        }

        loginTaskSource?.TrySetResult(result);
        base.OnDestroy();
    }

    private IEnumerator BeginTyping()
    {
        yield return null;
        InputField?.BeginEditing();
    }

    private async Task Submit(string code)
    {
        if (code.Length == 0)
        {
            SetError(ErrorState.EmptySecret);
            InputField?.BeginEditing();
            return;
        }

        SetError(ErrorState.None);
        IsWorking = true;
        try
        {
            var answer = await authCodeFlow!.SubmitCode(code);
            if (IsDestroyed)
            {
                return;
            }

            if (answer.IsSuccessful)
            {
                result = code;
                DialogBase.Close(SceneObject);
            }
            else
            {
                SetError(Errors.GetValueOrDefault(answer.ErrorValue, ErrorState.UnknownError));
                Cells?.Shake();
                refused = code;
                InputField?.BeginEditing();
            }
        }
        finally
        {
            IsWorking = false;
        }
    }

    private async Task Resend()
    {
        SetError(ErrorState.None);
        IsWorking = true;
        try
        {
            var answer = await authCodeFlow!.ResendCode();
            if (answer.IsSuccessful)
            {
                nextCodeAt = Clock.Real + BetweenCodes;
                NotifyPropertyChanged(nameof(SecondsToNextCode));
                NotifyPropertyChanged(nameof(CanResend));
            }

            SetError(answer switch
            {
                { IsSuccessful: true } => ErrorState.ResentCode,
                { ErrorValue.Category: IdentityServiceErrorCategory.RequestDenied } => ErrorState.TooManyCodes,
                _ => ErrorState.UnknownError,
            });
            InputField?.BeginEditing();
        }
        finally
        {
            IsWorking = false;
        }
    }

    private void SetError(ErrorState error)
    {
        errorState = error == ErrorState.None ? null : error;
        NotifyPropertyChanged(nameof(GetErrorState));
    }
}
