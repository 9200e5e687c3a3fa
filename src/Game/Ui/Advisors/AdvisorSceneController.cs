using Spirefold.Engine;

namespace Spirefold;

/// <summary>An advisor tells about a quest; the HUD steps back meanwhile.</summary>
public sealed class AdvisorSceneController : DialogController
{
    private static readonly RecordName<ProtoPrefab> AdvisorScene = new("AdvisorScene");
    private static readonly string[] Tools = ["BuildButton", "StoreButton", "TeamButton", "BattlePassHudContents"];

    private readonly ProtoQuest quest;
    private readonly string suffix;
    private bool isShown;

    private AdvisorSceneController(ProtoQuest quest, string suffix) => (this.quest, this.suffix) = (quest, suffix);

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => AdvisorScene;

    public static void Show(ProtoQuest quest, string suffix) => ToDoList.Add(new AdvisorSceneController(quest, suffix));

    public override void Exit()
    {
        base.Exit();
        if (!isShown)
        {
            return;
        }

        isShown = false;
        WholeHud.GiveBack(Tools);
        ShowTopBar(true);
        if (UIRootViewModel.Instance is { } hud)
        {
            hud.ShowTaskAssistant();
            hud.ShowCityPanel();
            hud.GoToCityPanel();
        }
    }

    protected override void Initialize(SceneObject go)
    {
        isShown = true;
        WholeHud.Take(Tools);
        base.Initialize(go);
        ShowTopBar(false);
        UIRootViewModel.Instance?.HideTaskAssistant();
        InitializeOrExit<AdvisorSceneViewModel>(go, viewModel => viewModel.Initialize(this, quest, suffix));
    }

    private static void ShowTopBar(bool isShown)
    {
        if (UIContext.Instance.TopBar is { IsDestroyed: false } bar)
        {
            bar.Active = isShown;
        }
    }
}
