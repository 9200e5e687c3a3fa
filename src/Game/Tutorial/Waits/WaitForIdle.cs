namespace Spirefold;

/// <summary>Waits until no dialog or panel is open.</summary>
public sealed class WaitForIdle : ProtoActionController
{
    public override void Enter()
    {
        ToDoList.Instance.OnControllerChanged += Check;
        Check();
    }

    public override void Finish()
    {
        ToDoList.Instance.OnControllerChanged -= Check;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];

    private void Check() => IsComplete |= !ToDoList.Busy;
}
