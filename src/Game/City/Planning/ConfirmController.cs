namespace Spirefold;

/// <summary>Asks before something that can't be taken back. Escape means no.</summary>
internal sealed class ConfirmController(TextName title, TextName body, ButtonParams yes, ButtonParams no) : GenericDialogController
{
    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    protected override void Initialize(GenericDialogViewModel dialog) => dialog.Initialize(
        null,
        title.Bundle,
        title.Key,
        body.Key,
        [yes with { Callback = () => Close(yes.Callback) }, no with { Callback = () => Close(no.Callback) }],
        backButtonIndex: 1);
}
