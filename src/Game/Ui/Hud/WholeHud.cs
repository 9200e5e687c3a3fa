namespace Spirefold;

/// <summary>The parts of the HUD, by their ids, for screens that need their room.</summary>
internal static class WholeHud
{
    private static readonly IReadOnlyList<string> GuestParts = ["VisitHudPanel", "VisitBottomBar"];

    /// <summary>What the player can do, bottom right. A button that is missing here stays over every other screen.</summary>
    public static IReadOnlyList<string> Tools { get; } = ["BuildButton", "StoreButton", "RoadButton", "TeamButton", "BattlePassHudContents"];

    /// <summary>The tools, and the projects beside them.</summary>
    public static IReadOnlyList<string> BottomParts { get; } = ["ProjectPanel", .. Tools];

    public static IReadOnlyList<string> OwnParts { get; } = [.. BottomParts, "TopBar"];

    public static void Hide() => Take([.. OwnParts, .. GuestParts]);

    /// <summary>Hides these parts, until <see cref="GiveBack"/>.</summary>
    public static void Take(IEnumerable<string> parts)
    {
        foreach (var part in parts)
        {
            HUDTween.Hide(part);
        }
    }

    /// <summary>Of the player's own parts and those of a guest, only one kind is there.</summary>
    public static void Show()
    {
        var (there, away) = GameboardModel.Instance.Visiting ? (GuestParts, OwnParts) : (OwnParts, GuestParts);
        Take(away);
        foreach (var part in there)
        {
            HUDTween.Show(part);
        }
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
