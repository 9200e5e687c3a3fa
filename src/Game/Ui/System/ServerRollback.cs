namespace Spirefold;

/// <summary>The game server had to give up something that the player had done.</summary>
public sealed class ServerRollback : GenericDialogController
{
    private const string On = "ON";

    private static readonly TextName Title = new("Dialogs", "Server_Rollback_Dialog_Title");
    private static readonly TextName Message = new("Dialogs", "Server_Rollback_Dialog_Message");
    private static readonly TextName CloseButton = new("Dialogs", "Server_Rollback_Dialog_Button");

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override bool ComesByItself => true;

    public static void Show()
    {
        if (IsServerRollbackMessageEnabled(ModelRoot.Instance.ProtoDB))
        {
            PerformanceSystem.TrackStat("progress_lost", "", 1);
            ToDoList.Add(new ServerRollback());
        }
    }

    public static bool IsServerRollbackMessageEnabled(IProtoDatabase protoDB) =>
        protoDB.GetSetting(Settings.ServerRollbackDialogONOFF)?.stringValue == On;

    protected override void Initialize(GenericDialogViewModel dialog) =>
        dialog.Initialize(null, Title.Bundle, Title.Key, Message.Key, [new(CloseButton, () => Close())], backButtonIndex: 0);
}
