/*
 * Wraps another crash reporter and passes each call on to it; only breadcrumbs are also written to
 * the log, while exceptions and player ids go through unlogged.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Quarn.Game.CrashReporting;

/// <summary>Also writes every breadcrumb to the log.</summary>
public class CrashReporterLogging(CrashReporter reporter) : CrashReporter
{
    public override string? TrackingId => reporter.TrackingId;

    public override void Trace(string identifier, IDictionary<string, string> data)
    {
        // Logged first, so the breadcrumb is in the log even if the wrapped reporter throws.
        Log<CrashReporterLogging>.Debug("{0} {1}", identifier, new JsonText(data));
        reporter.Trace(identifier, data);
    }

    public override void Report(Exception exception) => reporter.Report(exception);

    public override void SetPlayer(Pid playerId) => reporter.SetPlayer(playerId);

    /// <summary>Becomes text only when the line is written.</summary>
    private readonly struct JsonText(IDictionary<string, string> data)
    {
        public override string ToString() => Json.Serialize(data);
    }
}
