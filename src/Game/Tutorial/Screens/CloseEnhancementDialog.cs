namespace Spirefold;

public sealed class CloseEnhancementDialog : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        (ToDoList.Controller as EnhancementDialogController)?.Close();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
