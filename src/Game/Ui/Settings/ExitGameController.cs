namespace Spirefold;

/// <summary>Asks whether to quit, above everything else. Escape means no.</summary>
public sealed class ExitGameController : GenericDialogController
{
    private static readonly TextName Title = new("MainScreen", "ExitGameConfirmationTitle");
    private static readonly TextName Body = new("MainScreen", "ExitGameConfirmationBody");
    private static readonly TextName UnsavedBody = new("MainScreen", "ExitGameConfirmationUnsaved");
    private static readonly TextName LessonBody = new("MainScreen", "ExitGameConfirmationLesson");
    private static readonly TextName ConfirmButton = new("MainScreen", "ExitGameConfirmButton");
    private static readonly TextName CancelButton = new("MainScreen", "ExitGameCancelButton");

    public override ToDoList.Priority Priority => ToDoList.Priority.EXITGAME;

    // A lesson is saved when it is over.
    private static TextName WhatIsSaved => ModelRoot.Instance.TransactionProcessor switch
    {
        { IsSaved: false } => UnsavedBody,
        var processor when processor.GetSuspendStateWithoutWaiting() == SuspendState.Suspended => LessonBody,
        _ => Body,
    };

    public static void Show() => ToDoList.Add(ToDoList.OuterInstance, new ExitGameController());

    protected override void Initialize(GenericDialogViewModel dialog) => dialog.Initialize(
        null,
        Title.Bundle,
        Title.Key,
        WhatIsSaved.Key,
        [new(ConfirmButton, () => Close(BackButtonStack.ExitGame)), new(CancelButton, () => Close())],
        backButtonIndex: 1);
}
