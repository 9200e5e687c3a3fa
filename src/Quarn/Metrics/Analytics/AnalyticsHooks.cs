namespace Quarn.Metrics.Analytics;

/// <summary>What a session tells the rest of the program.</summary>
public sealed class AnalyticsHooks
{
    /// <summary>The game came back from the background.</summary>
    public event Action? AppResumed;

    /// <summary>A new session began while the game ran.</summary>
    public event Action? RenewSession;

    public void RaiseAppResumed() => AppResumed?.Invoke();

    public void RaiseRenewSession() => RenewSession?.Invoke();
}
