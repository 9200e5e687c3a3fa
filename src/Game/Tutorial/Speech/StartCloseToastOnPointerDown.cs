using Spirefold.Engine;

namespace Spirefold;

/// <summary>The advisor is silent as soon as the player touches something.</summary>
public sealed class StartCloseToastOnPointerDown : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        Controller.watchInput += OnInput;
        Controller.RegisterUndo(typeof(StartCloseToastOnPointerDown), done =>
        {
            Controller.watchInput -= OnInput;
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];

    private void OnInput(Type handler, SceneObject target)
    {
        if (AdvisorToast.IsTouch(handler))
        {
            AdvisorToast.Hide();
            Controller.Undo(typeof(StartCloseToastOnPointerDown));
        }
    }
}

public sealed class StopCloseToastOnPointerDown : UndoAction<StartCloseToastOnPointerDown>;
