namespace Spirefold;

/// <summary>Asks whether to go back to an account. Closed without an answer, it means no.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RecoverAccountViewModel : ViewModelBase
{
    private TaskCompletionSource<bool>? loginTaskSource;
    private bool result;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<UIContext, TaskCompletionSource<bool>>(models, out _, out loginTaskSource))
        {
            LogInvalidArguments();
            return;
        }

        result = false;
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void OnConfirmPressed() => Answer(true);

    public void OnCloseClicked() => Answer(false);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        loginTaskSource?.TrySetResult(result);
    }

    private void Answer(bool answer)
    {
        result = answer;
        DialogBase.Close(SceneObject);
    }
}
