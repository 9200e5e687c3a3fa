using TransactionSystem.Hooks;

namespace Spirefold;

/// <summary>Tells the player that a name can't be shown to others, and asks for another one.</summary>
internal sealed class RefusedNameController : GenericDialogController
{
    private static readonly TextName Title = new("Dialogs", "RefusedName_Title");
    private static readonly TextName Body = new("Dialogs", "RefusedName_Body");
    private static readonly TextName Button = new("Dialogs", "RefusedName_Button");

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    protected override void Initialize(GenericDialogViewModel dialog) =>
        dialog.Initialize(null, Title.Bundle, Title.Key, Body.Key, [new(Button, () => Close(AskAgain))], backButtonIndex: 0);

    /// <summary>Who has a name may keep it.</summary>
    private static void AskAgain()
    {
        if (string.IsNullOrEmpty(ModelRoot.Instance.TransactionProcessor.PrimaryPlayerBlob.PlayerName.Value))
        {
            NameSetDialogController.Show();
        }
        else
        {
            NameChangeDialogController.Show(null);
        }
    }
}

/// <summary>Names are refused on the device, or later by the game server when nobody could judge them before.</summary>
internal sealed class RefusedNameHook : ITransactionProcessorHook
{
    public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) => Task.CompletedTask;

    public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result) => Tell(transaction, result);

    public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) =>
        Tell(transaction, serverResult);

    private static Task Tell(Transaction transaction, TransactionResult result)
    {
        if (transaction is ChangePlayerName
            && result.ResultType is TransactionResultType.NameContainsProfanity or TransactionResultType.NameContainsBlacklistedText
            && !ToDoList.HasController<RefusedNameController>())
        {
            ToDoList.Add(new RefusedNameController());
        }

        return Task.CompletedTask;
    }
}
