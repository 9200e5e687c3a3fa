namespace Spirefold;

/// <summary>Where a ball game can be played now, or when the next one begins.</summary>
internal static class GameOutlook
{
    private const float SecondsToLook = 0.5f;

    /// <summary>Until there is a game again, in the own city or at a neighbour's.</summary>
    public static TimeSpan Wait => TimeSpan.FromSeconds(
        GameboardModel.Instance.MinigameBuildings.Values.Concat(GamePanelViewModel.Games)
            .Select(MinigameReady.GetCooldownSeconds)
            .Where(static seconds => seconds > 0)
            .DefaultIfEmpty(MinigameRollOver.GetCooldownSeconds())
            .Min());

    /// <summary>Leads to the own stadium, or else to the neighbours who have a game; null while there is none.</summary>
    public static Action? FindWay()
    {
        if (MinigamePicks.FindReady().Cast<int?>().FirstOrDefault() is { } stadium)
        {
            return () => CameraMoves.ShowOne(
                GameboardHelper.GetCenter(new TileCoordinates(stadium), GameboardHelper.GetFootprint(GameboardModel.Instance.Get(stadium)!)), SecondsToLook);
        }

        return FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Social) && GamePanelViewModel.Games.Any(static id => MinigameReady.GetCooldownSeconds(id) <= 0)
            ? ShowNeighbours
            : null;
    }

    private static void ShowNeighbours()
    {
        SocialButtonViewModel.Instance?.LastPanel = SocialPanelViewModel.PanelType.GAMES;
        SocialPanelController.Show();
    }
}
