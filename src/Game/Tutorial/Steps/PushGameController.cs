namespace Spirefold;

/// <summary>Opens a screen, and waits until it is on top.</summary>
public abstract class PushGameController<T> : ProtoActionController
    where T : GameController
{
    public override void Enter()
    {
        Open();
        Check();
        if (!IsComplete)
        {
            ToDoList.Instance.OnControllerChanged += Check;
        }
    }

    public override void Finish()
    {
        ToDoList.Instance.OnControllerChanged -= Check;
        base.Finish();
    }

    protected abstract void Open();

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];

    private void Check() => IsComplete |= ToDoList.Controller is T;
}
