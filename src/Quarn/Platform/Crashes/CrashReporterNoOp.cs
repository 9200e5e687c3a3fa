/*
 * Accepts breadcrumbs, exceptions and player ids and drops them all; its tracking id is always
 * null.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Game.CrashReporting;

public class CrashReporterNoOp : CrashReporter
{
    public override string? TrackingId => null;

    public override void Trace(string identifier, IDictionary<string, string> data) { }

    public override void Report(Exception exception) { }

    public override void SetPlayer(Pid playerId) { }
}
