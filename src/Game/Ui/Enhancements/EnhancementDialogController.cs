using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The city's projects. The HUD makes room for them.</summary>
public sealed class EnhancementDialogController : PanelController
{
    private static readonly RecordName<ProtoPrefab> EnhancementDialog = new("EnhancementDialog");

    private EnhancementDialogViewModel? viewModel;
    private bool isEntered;

    private EnhancementDialogController(ProtoProjectSchedule? protoData) => ProtoData = protoData;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => EnhancementDialog;

    /// <summary>The advisor whose projects come first; without one only the HUD's own panel is shown.</summary>
    public ProtoProjectSchedule? ProtoData { get; private set; }

    public int StartingIndex => ProtoData?.UISortIndex ?? -1;

    public int CurrentFocusIndex => viewModel?.CurrentFocusIndex ?? StartingIndex;

    public string CurrentFocus => viewModel?.CurrentFocus ?? "";

    /// <summary>Nothing of it could be touched behind a card.</summary>
    protected override bool GivesWay => true;

    /// <summary>Opens the projects, goes to another advisor's, or closes them when these are in view.</summary>
    public static void Show(ProtoProjectSchedule? protoData)
    {
        if (ToDoList.Controller is not EnhancementDialogController open)
        {
            ToDoList.Add(new EnhancementDialogController(protoData));
        }
        else if (protoData is not null)
        {
            if (open.CurrentFocus != protoData.id && open.CurrentFocusIndex != protoData.UISortIndex)
            {
                open.FocusOnEnhancement(protoData);
            }
            else
            {
                open.Close();
            }
        }
    }

    /// <summary>Goes somewhere else in the city. Open projects close first: nothing happens behind them.</summary>
    /// <param name="go">Leads there.</param>
    /// <param name="next">The advisor whose projects come as soon as that is done; null for none.</param>
    public static void LeaveFor(Action go, ProtoProjectSchedule? next = null)
    {
        (ToDoList.Controller as EnhancementDialogController)?.Leave();
        GameComponent.Instance.StartRoutine(GoWhenClosed());

        IEnumerator GoWhenClosed()
        {
            while (ToDoList.Controller is EnhancementDialogController)
            {
                yield return null;
            }

            go();
            if (next is null || ToDoList.Controller is not { } screen)
            {
                yield break;
            }

            while (ToDoList.Busy)
            {
                yield return null;
            }

            // Who gave it up may have gone on to new land.
            if (screen is not MergeController { HasChangedCity: false })
            {
                Show(next);
            }
        }
    }

    public void FocusOnEnhancement(ProtoProjectSchedule protoData)
    {
        if (viewModel is not null)
        {
            viewModel.FocusOnEnhancement(protoData.UISortIndex);
            return;
        }

        ProtoData = protoData;
        base.Enter();
    }

    /// <summary>What comes next goes first.</summary>
    public override bool OnBackButton() => (!IsClosing && viewModel?.StopPreview() == true) || base.OnBackButton();

    /// <summary>Closes, whatever the page shows.</summary>
    public void Leave() => base.OnBackButton();

    public override void Enter()
    {
        isEntered = true;
        WholeHud.Take(WholeHud.Tools);
        AllowInput([.. Live(UIContext.Instance.ProjectPanel), .. Live(UIContext.Instance.CityCamera?.SceneObject)]);
        UIRootViewModel.Instance?.HideTaskAssistant();
        HUDTween.Show("ProjectPanel");
        ListenToCity();
        if (ProtoData is not null)
        {
            base.Enter();
        }
    }

    public override void Exit()
    {
        if (isEntered)
        {
            isEntered = false;
            TrackClose();
            WholeHud.GiveBack(WholeHud.Tools);
            UIRootViewModel.Instance?.ShowTaskAssistant();
            UIRootViewModel.Instance?.ShowCityPanel();
        }

        base.Exit();
    }

    protected override void Initialize(SceneObject go)
    {
        HUDTween.Show("EnhancementPanel");
        GameboardModel.Instance.ShowTrueCityScore();
        AllowInput([go.Transform, .. Live(UIContext.Instance.ProjectPanel), .. Live(UIContext.Instance.CityCamera?.SceneObject)]);
        InitializeOrExit<EnhancementDialogViewModel>(go, found =>
        {
            viewModel = found;
            found.Initialize(this);
        });
    }

    private void TrackClose()
    {
        if (ProtoData is not { id: { Length: > 0 } id })
        {
            return;
        }

        var progress = LocalPlayerInfo.Instance.Blob.ProjectScheduleProgress.GetValueOrDefault(id);
        var project = ProtoData.ProjectChoices.ElementAtOrDefault(progress)?.Project;
        StatManager.TrackCount("hud_click", "project", "close", id, project, ModelRoot.Instance.CityScoreText, 1);
    }
}
