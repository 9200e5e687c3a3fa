namespace Spirefold;

/// <summary>How to go on after signing out. Closed without a choice, nothing changes.</summary>
public sealed class LoginViewModel : ViewModelBase
{
    private TaskCompletionSource<Choice>? loginTaskSource;
    private Choice result = Choice.Cancel;

    public enum Choice
    {
        Cancel,

        /// <summary>Without an address.</summary>
        Anonymous,
        Facebook,

        /// <summary>With another address.</summary>
        Email,
    }

    public enum ErrorState
    {
        None,
        FailedError,
        CanceledError,
        UnknownError,
    }

    /// <summary>Nothing can go wrong with a choice.</summary>
    public ErrorState GetErrorState => ErrorState.None;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out loginTaskSource))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void OnTap_Cancel() => Choose(Choice.Cancel);

    public void OnTap_Anonymous() => Choose(Choice.Anonymous);

    public void OnTap_Facebook() => Choose(Choice.Facebook);

    public void OnTap_QuarnAuth() => Choose(Choice.Email);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        loginTaskSource?.TrySetResult(result);
    }

    private void Choose(Choice choice)
    {
        result = choice;
        DialogBase.Close(SceneObject);
    }
}
