namespace Spirefold;

/// <summary>The offer of an account. Closed without an answer, it is declined.</summary>
public sealed class QISEntryViewModel : ViewModelBase
{
    private Action<Result>? callback;
    private Result result = Result.Cancel;

    public enum Result
    {
        /// <summary>This city shall have an address.</summary>
        CreateAccount,

        /// <summary>The player has a city elsewhere.</summary>
        Login,
        LearnMore,
        Cancel,
    }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out callback))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void OnCreateAccount() => Answer(Result.CreateAccount);

    public void OnLogin() => Answer(Result.Login);

    public void OnLearnMore() => Answer(Result.LearnMore);

    public void OnClose() => Answer(Result.Cancel);

    public void Close() => DialogBase.Close(SceneObject);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        callback?.Invoke(result);
    }

    private void Answer(Result answer)
    {
        result = answer;
        Close();
    }
}
