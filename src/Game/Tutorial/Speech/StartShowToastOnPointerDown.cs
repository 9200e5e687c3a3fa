using Spirefold.Engine;

namespace Spirefold;

/// <summary>An advisor speaks as soon as the player touches something.</summary>
public sealed class StartShowToastOnPointerDown : ProtoActionController
{
    private Routine? toast;

    public override void Enter()
    {
        IsComplete = true;
        Controller.watchInput += OnInput;
        Controller.RegisterUndo(typeof(StartShowToastOnPointerDown), done =>
        {
            Controller.watchInput -= OnInput;
            toast?.Stop();
            AdvisorToast.Hide();
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateString("locKey"), new ValidateId<ProtoAdvisor>("leftAdvisor", isOptional: true), new ValidateId<ProtoAdvisor>("rightAdvisor", isOptional: true)];

    private void OnInput(Type handler, SceneObject target)
    {
        if (!AdvisorToast.IsTouch(handler))
        {
            return;
        }

        Controller.watchInput -= OnInput;
        toast = GameComponent.Instance.StartRoutine(AdvisorToast.Say(GetString(0), GetString(1), GetString(2), isModal: false, null, OnShown));
    }

    // Filed so that hiding a toast hides this one too.
    private void OnShown() => Controller.RegisterUndo(typeof(ShowToast), static done =>
    {
        AdvisorToast.Hide();
        done?.Invoke();
    });
}

public sealed class StopShowToastOnPointerDown : UndoAction<StartShowToastOnPointerDown>;
