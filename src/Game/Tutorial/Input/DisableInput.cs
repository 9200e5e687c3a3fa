/*
 * Completes at once and blocks input in Finish by an empty enabledUI; the undo registered under
 * DisableInput's type sets it back to null.
 */
namespace Spirefold;

/// <summary>Nothing takes input, except what always does.</summary>
public sealed class DisableInput : ProtoActionController
{
    public override void Enter() => IsComplete = true;

    public override void Finish()
    {
        Controller.enabledUI = [];
        Controller.RegisterUndo(typeof(DisableInput), done =>
        {
            Controller.enabledUI = null;
            done?.Invoke();
        });
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}

public sealed class EnableInput : UndoAction<DisableInput>;
