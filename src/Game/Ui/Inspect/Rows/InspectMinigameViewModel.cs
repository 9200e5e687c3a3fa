namespace Spirefold;

/// <summary>When the building's game can be played again.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectMinigameViewModel : InspectInfoViewModel
{
    private string? minigameId;

    public float GetCooldownSeconds => MinigameReady.GetCooldownSeconds(minigameId);

    public bool GameReady => GetCooldownSeconds < 1;

    public void Initialize(ProtoBuilding building)
    {
        var mode = GameboardModel.Instance.VisitMode;
        minigameId = GameboardModel.Instance.Visiting ? building.MinigameData?.Visiting : building.MinigameData?.Home;
        Initialize("", null, (int)GetCooldownSeconds, [], [], "", "", "TooltipInspectMinigame");
        if (GameboardModel.Instance.Visiting)
        {
            var whose = mode == GameboardModel.VisitModeType.NPC ? "npc" : "friend";
            StatManager.TrackCount("neighbor", "attraction", "click", whose, null, ModelRoot.Instance.CityScoreText, 1);
        }
    }

    public void StartMiniGame()
    {
        if (GameReady && minigameId is not null)
        {
            MinigameController.Open(minigameId);
            UpdateNumber((int)GetCooldownSeconds);
        }
    }
}
