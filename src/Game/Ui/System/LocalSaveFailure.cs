namespace Spirefold;

/// <summary>The saved game could not be written: the disk is full, or the folder may not be written to.</summary>
public sealed class LocalSaveFailure : GenericDialogController
{
    private static readonly TextName Title = new("Dialogs", "LocalSaveFailure_Dialog_Title");
    private static readonly TextName Message = new("Dialogs", "LocalSaveFailure_Dialog_Message");
    private static readonly TextName CloseButton = new("Dialogs", "LocalSaveFailure_Dialog_Button");

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override bool ComesByItself => true;

    /// <summary>Every commit may fail in the same way: one message is enough.</summary>
    public static void Show()
    {
        if (!ToDoList.HasController<LocalSaveFailure>())
        {
            ToDoList.Add(new LocalSaveFailure());
        }
    }

    protected override void Initialize(GenericDialogViewModel dialog) =>
        dialog.Initialize(null, Title.Bundle, Title.Key, Message.Key, [new(CloseButton, () => Close())], backButtonIndex: 0);
}
