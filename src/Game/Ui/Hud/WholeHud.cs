namespace Spirefold;

/// <summary>All of the HUD, for what needs the whole screen.</summary>
internal static class WholeHud
{
    private static readonly string[] OwnParts = ["ProjectPanel", "BuildButton", "StoreButton", "RoadButton", "TeamButton", "BattlePassHudContents", "TopBar"];
    private static readonly string[] GuestParts = ["VisitHudPanel", "VisitBottomBar"];

    public static void Hide()
    {
        Array.ForEach(OwnParts, HUDTween.Hide);
        Array.ForEach(GuestParts, HUDTween.Hide);
    }

    /// <summary>Of the player's own parts and those of a guest, only one kind is there.</summary>
    public static void Show()
    {
        var (there, away) = GameboardModel.Instance.Visiting ? (GuestParts, OwnParts) : (OwnParts, GuestParts);
        Array.ForEach(away, HUDTween.Hide);
        Array.ForEach(there, HUDTween.Show);
    }

    /// <summary>What a screen had hidden comes back. Who is on a journey meanwhile finds it at home.</summary>
    public static void GiveBack(IEnumerable<string> parts)
    {
        var isAway = ToDoList.HasController<VisitController>();
        foreach (var part in parts.Where(part => !isAway || !OwnParts.Contains(part)))
        {
            HUDTween.Show(part);
        }
    }
}
