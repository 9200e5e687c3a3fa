using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A mode in which the player plans changes on the board. It takes the HUD away while it lasts, and ends when its dialog is hidden and
/// what was planned is committed.
/// </summary>
public abstract class PlanningController : ModalController
{
    private const float SecondsOfError = 2;
    private const string CannotAfford = "cannotAffordError";
    private const string CannotBuild = "buildZoneError";
    private const string CannotLike = "likeError";
    private const string NoLot = "lotError";

    /// <summary>Something now stands, or is gone, as the player wished.</summary>
    internal static readonly RecordName<ProtoSound> BuildConfirm = new("BuildConfirm");

    // The dialog, and each commit.
    private int openEnds = 1;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot1;

    protected static BuildModeModel Plan => BuildModeModel.Instance;

    protected static GameboardModel Board => GameboardModel.Instance;

    /// <summary>Parts of the HUD that would be in the way.</summary>
    protected abstract IReadOnlyList<string> HiddenParts { get; }

    /// <summary>What stands in the city, if the player may touch that. Otherwise each press meets the ground behind it.</summary>
    protected virtual Transform? Buildings => null;

    /// <summary>Gives up the plan and leaves.</summary>
    public abstract void TryClose();

    public override bool OnBackButton()
    {
        if (!IsClosing)
        {
            TryClose();
        }

        return true;
    }

    public override void FinishDialog() => CheckComplete();

    public override void Exit()
    {
        WholeHud.GiveBack(HiddenParts);

        Plan.OnRefused -= ShowRefusal;
        Plan.IsBuildPanel.Value = false;
        Plan.ClearPlanning();
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
        base.Exit();
    }

    protected override void Initialize(SceneObject go)
    {
        WholeHud.Take(HiddenParts);
        Plan.OnRefused += ShowRefusal;
        Plan.IsBuildPanel.Value = true;
        var ui = UIContext.Instance;
        Transform?[] parts =
            [go.Transform, ui.CityCamera?.Transform, UIRootViewModel.Instance?.Transform, Buildings, ui.BuildingRoot?.Transform, ui.CompassRoot?.Transform];
        AllowInput([.. parts.OfType<Transform>()]);
    }

    protected override void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        Plan.IsBuildPanel.Value = false;
        base.WhenDialogIsHidden(callbackWhenHidden);
    }

    /// <summary>Commits the plan and closes the dialog.</summary>
    protected void ApplyAndClose(Action? callbackWhenHidden = null)
    {
        SoundSystem.RaiseAudio(BuildConfirm);
        openEnds++;
        Plan.ApplyPlanning(CheckComplete);
        Close(callbackWhenHidden);
    }

    internal static void ShowCannotAfford() => ShowError(CannotAfford);

    /// <summary>Tells the player that nothing can stand there.</summary>
    internal static void ShowCannotBuild() => ShowError(CannotBuild);

    /// <summary>Tells the player why the game offers no further place by itself.</summary>
    internal static void ShowNoLot() => ShowError(NoLot);

    /// <summary>Tells a guest where his heart can go.</summary>
    internal static void ShowCannotLike() => ShowError(CannotLike);

    private static void ShowRefusal(TransactionResultType reason) =>
        ShowError(reason == TransactionResultType.NotEnoughCurrency ? CannotAfford : CannotBuild);

    private static void ShowError(string part)
    {
        HUDTween.Show(part);
        GameComponent.Instance.After(SecondsOfError, () => HUDTween.Hide(part));
    }

    private void CheckComplete()
    {
        openEnds--;
        if (openEnds == 0)
        {
            base.FinishDialog();
        }
    }
}
