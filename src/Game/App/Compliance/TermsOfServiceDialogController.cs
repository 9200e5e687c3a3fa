using Spirefold.Engine;

namespace Spirefold;

/// <summary>Stays until the player has accepted the terms.</summary>
public sealed class TermsOfServiceDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> TermsOfServiceDialog = new("TermsOfServiceDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override RecordName<ProtoPrefab> ID => TermsOfServiceDialog;

    /// <summary>Asks only when there are newer terms than the player has accepted.</summary>
    public static void CheckAndPotentiallyShow()
    {
        var game = ModelRoot.Instance;
        if (GetAcceptedVersion(game) < (int)game.ProtoDB.GetSetting(Settings.TermsOfServiceVersion))
        {
            Show();
        }
    }

    public static void Show() => ToDoList.Add(new TermsOfServiceDialogController());

    public override bool OnBackButton() => true;

    /// <summary>
    /// A player without the flag counts as 0, so a setting of 1 already asks.
    /// </summary>
    internal static int GetAcceptedVersion(ModelRoot game) => game.LocalPlayerInfo.Blob.Flags.GetValueOrDefault("TermsOfServiceVersion");

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<TermsOfServiceViewModel>(go, viewModel => viewModel.Initialize(ModelRoot.Instance, () => Close()));
    }
}
