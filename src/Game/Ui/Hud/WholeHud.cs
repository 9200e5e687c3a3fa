namespace Spirefold;

/// <summary>All of the HUD, for what needs the whole screen.</summary>
internal static class WholeHud
{
    private const string VisitBar = "VisitBottomBar";

    private static readonly string[] Parts = ["ProjectPanel", "BuildButton", "StoreButton", "RoadButton", "TeamButton", "BattlePassHudContents", "TopBar", VisitBar];

    public static void Hide() => Array.ForEach(Parts, HUDTween.Hide);

    /// <summary>During a visit the player's own parts stay away.</summary>
    public static void Show()
    {
        foreach (var part in Parts.Where(static part => part == VisitBar || !GameboardModel.Instance.Visiting))
        {
            HUDTween.Show(part);
        }
    }
}
