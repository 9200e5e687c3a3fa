namespace Spirefold;

public sealed class CloseStorageDialog : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        (ToDoList.Controller as MergeController)?.TryClose();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
