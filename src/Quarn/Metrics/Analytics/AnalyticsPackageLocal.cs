/*
 * Listens to the application's life cycle, raises a hook when the program resumes, and has a
 * private service that only writes log lines.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Metrics.Analytics;

/// <summary>Follows the program's life, and reports to the log alone.</summary>
public sealed class AnalyticsPackageLocal : AnalyticsPackageBase
{
    /// <summary>
    /// Property initializers run before this body, so the hooks exist before the first Paused can
    /// arrive.
    /// </summary>
    public AnalyticsPackageLocal(IApplicationLifecycleConsumer lifecycle) => lifecycle.Paused += OnPaused;

    public override AnalyticsServiceBase Service { get; } = new LoggedService();

    public override AnalyticsHooks AnalyticsHooks { get; } = new();

    private void OnPaused(bool paused)
    {
        // False means that the program is back; a pause itself raises nothing here.
        if (!paused)
        {
            AnalyticsHooks.RaiseAppResumed();
        }
    }

    private sealed class LoggedService : AnalyticsServiceBase
    {
        public override void OnStartInteractive() => Log<AnalyticsPackageLocal>.Info("The game is interactive.");

        public override void OnFtueCompleted() => Log<AnalyticsPackageLocal>.Info("The player has learned the game.");
    }
}
