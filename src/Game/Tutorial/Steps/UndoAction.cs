namespace Spirefold;

/// <summary>Takes back what the latest step of a kind has left behind.</summary>
public abstract class UndoActionBase : ProtoActionController;

/// <summary>Done also in a lesson that is passed over.</summary>
public abstract class UndoAction<T> : UndoActionBase
    where T : ProtoActionController
{
    public override void Enter() => Controller.Undo(typeof(T), () => IsComplete = true);

    public override void Skip() => LeaveOut();

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
