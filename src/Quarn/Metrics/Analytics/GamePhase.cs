namespace Quarn.Metrics.Analytics;

/// <summary>Where the player is. Its name stands with every statistic.</summary>
public enum GamePhase
{
    InGame,
    InMainMenu,
    InLevelSelection,
    InLoading,
    InDialog,
    InCoreLoop,
    InAppStartLoading,
    InAppResumeLoading,
    InStoreDialog,
    InChatDialog,
    InTradeDialog,
    InLeagueDialog,
    InLeaderboardDialog,
    InMatchmakingDialog,
    InEndOfGameDialog,
    InPvPLoop,
}
