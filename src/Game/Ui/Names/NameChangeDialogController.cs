using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks for the player's name, which is also that of the city.</summary>
public class NameChangeDialogController : DialogController
{
    /// <summary>The name that was given on this device. It goes to the saved game when the dialog is gone, and is forgotten then, refused or not.</summary>
    public const string kNameChangePlayerPrefKey = "_prefName";

    private static readonly RecordName<ProtoPrefab> NameChangeDialog = new("NameChangeDialog");

    private readonly Action? closeCallback;

    protected NameChangeDialogController(Action? closeCallback) => this.closeCallback = closeCallback;

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => NameChangeDialog;

    public static void Show(Action? callback) => ToDoList.Add(new NameChangeDialogController(callback));

    public override void Exit()
    {
        base.Exit();
        if (PlayerPrefsManager.Preferences.HasKey(kNameChangePlayerPrefKey))
        {
            CommitName().LogIfAnyErrors(Log<NameChangeDialogController>.Instance, "Changing the player's name");
        }

        closeCallback?.Invoke();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<NameChangeViewModel>(go, viewModel => viewModel.Initialize(this));
    }

    private static async Task CommitName()
    {
        var preferences = PlayerPrefsManager.Preferences;
        var name = preferences.GetString(kNameChangePlayerPrefKey);
        await ModelRoot.Instance.TransactionProcessor.CommitAsync(new ChangePlayerName(name, CultureInfo.CurrentUICulture.TwoLetterISOLanguageName));
        if (preferences.GetString(kNameChangePlayerPrefKey) == name)
        {
            preferences.DeleteKey(kNameChangePlayerPrefKey);
            preferences.Save();
        }

        await (ModelRoot.Instance.ChatManager.GetChat(ChatManager.kTempNameChangeConversationId)?.Tell("NameChange") ?? Task.CompletedTask);
    }
}
