/*
 * Collects breadcrumbs and turns exceptions into records for the remote log. Trace keeps the
 * latest steps; Report drops repeats, joins the steps and posts File to the main thread, which
 * sends the record. The lock guards steps and reported against calls from different threads. The
 * constructor subscribes to EngineConsole.Thrown, so unhandled exceptions arrive until Dispose.
 */
using System.Diagnostics;
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Files each fault with the remote log: what was thrown, where, and the steps that led there. What the fault says of itself stays here: it
/// may hold a path, or words of the player.
/// </summary>
public sealed class SdkCrashReporter : CrashReporter, IDisposable
{
    private const int MostSteps = 30;
    /// <summary>
    /// Counts different faults over the object's life: once 20 are recorded, further ones are
    /// dropped.
    /// </summary>
    private const int MostFaults = 20;

    private readonly Lock gate = new();
    private readonly Queue<string> steps = [];
    private readonly HashSet<string> reported = [];

    public SdkCrashReporter() => EngineConsole.Thrown += ReportUnhandled;

    public override string? TrackingId { get; } = Guid.NewGuid().ToString();

    public override void Trace(string identifier, IDictionary<string, string> data)
    {
        lock (gate)
        {
            // Keys are left out: "Tap" with "-" = "Shop" becomes "Tap Shop".
            steps.Enqueue(string.Join(' ', data.Values.Prepend(identifier)));
            if (steps.Count > MostSteps)
            {
                steps.Dequeue();
            }
        }
    }

    public override void Report(Exception exception) => Report(exception, "handled");

    /// <summary>The log knows the player of each record.</summary>
    public override void SetPlayer(Pid playerId)
    {
    }

    public void Dispose() => EngineConsole.Thrown -= ReportUnhandled;

    private void ReportUnhandled(Exception exception) => Report(exception, "unhandled");

    private void Report(Exception exception, string kind)
    {
        // The innermost exception is what counts, so one cause inside different wrappers can still
        // be recognised as the same fault.
        var cause = exception.GetBaseException();
        // An exception that was never thrown has no frames, so such faults differ by type only.
        var place = new StackTrace(cause, fNeedFileInfo: false).ToString();
        string trail;
        lock (gate)
        {
            // What goes wrong in every frame is told once.
            if (reported.Count == MostFaults || !reported.Add(cause.GetType() + place))
            {
                return;
            }

            // Joined here under the lock, because File runs later and steps may have moved on by
            // then.
            trail = string.Join('\n', steps);
        }

        MainThread.Post(() => File(cause.GetType().Name, kind, place, trail));
    }

    private void File(string type, string kind, string place, string trail)
    {
        StatManager.TrackCount("exception", kind, 1);
        var build = GameComponent.InstanceOrNull?.BuildInfo;
        KvDebugLog.SplunkLog(null, type, logLevel: KvDebugLog.LogLevel.ERROR, extraKVPs: new Dictionary<string, string>
        {
            ["kind"] = kind,
            ["stackTrace"] = place,
            ["breadcrumbs"] = trail,
            ["SessionId"] = TrackingId!,
            ["EngineVersion"] = Device.EngineVersion,
            ["AppId"] = QuarnConstants.AppId,
            ["AppVersion"] = QuarnConstants.MobileReleasedVersion,
            ["BuildInfo.Config"] = build?.BuildConfiguration ?? "",
            ["BuildInfo.Id"] = build?.BuildNumber ?? "",
            ["BuildInfo.Timestamp"] = build?.BuildTimestamp ?? "",
            ["BuildInfo.GitBranch"] = build?.BranchName ?? "",
            ["BuildInfo.GitCommit"] = build?.GitCommitSha ?? "",
        });
    }
}
