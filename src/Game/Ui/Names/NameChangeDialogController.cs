using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks for the player's name, which is also that of the city.</summary>
public class NameChangeDialogController : DialogController
{
    /// <summary>The last name that was given on this device. It goes to the saved game when the dialog is gone.</summary>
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
            ModelRoot.Instance.TransactionProcessor
                .CommitAsync(new ChangePlayerName(PlayerPrefsManager.Preferences.GetString(kNameChangePlayerPrefKey), CultureInfo.CurrentUICulture.TwoLetterISOLanguageName))
                .LogIfAnyErrors(Log<NameChangeDialogController>.Instance, "Changing the player's name");
        }

        closeCallback?.Invoke();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<NameChangeViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
