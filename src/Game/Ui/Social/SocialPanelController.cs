using Spirefold.Engine;

namespace Spirefold;

/// <summary>Chat, games and contests with friends, beside the city.</summary>
public sealed class SocialPanelController : PanelController
{
    private static readonly RecordName<ProtoPrefab> SocialPanel = new("SocialPanel");
    private static readonly string[] HiddenParts = [.. WholeHud.BottomParts, "DebugButton"];

    private bool hidesHud;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => SocialPanel;

    public static void Show() => ToDoList.Add(new SocialPanelController());

    public override void Cleanup()
    {
        base.Cleanup();
        if (!hidesHud)
        {
            return;
        }

        hidesHud = false;
        WholeHud.GiveBack(HiddenParts);
        HUDTween.Hide("DebugButtonAlt");
        UIContext.Instance.TopBar?.Active = true;
        if (UIRootViewModel.Instance is { } hud)
        {
            ButtonGroupViewModel.Force("BottomBar", "CityPanel");
            hud.ShowCityPanel();
            hud.ShowTaskAssistant();
            hud.GoToCityPanel();
        }
    }

    protected override void Initialize(SceneObject go)
    {
        hidesHud = true;
        WholeHud.Take(HiddenParts);
        HUDTween.Show("DebugButtonAlt");
        base.Initialize(go);
        UIContext.Instance.TopBar?.Active = false;
        UIRootViewModel.Instance?.HideTaskAssistant();

        // The others have gone on playing.
        PlayerNameCache.Instance.ReloadAllPlayers();
        InitializeOrExit<SocialPanelViewModel>(go, panel => panel.Initialize(this, ModelRoot.Instance.ChatManager.GetChat(ChatManager.kTempSpirefoldConversationId)));
    }
}
