using Quarn.Qdk.Services.Common;

namespace Quarn.Game.CrashReporting;

/// <summary>Where breadcrumbs and caught exceptions are reported to.</summary>
public abstract class CrashReporter
{
    /// <summary>Given by the reporting service.</summary>
    public abstract string? TrackingId { get; }

    /// <summary>Leaves a breadcrumb.</summary>
    public abstract void Trace(string identifier, IDictionary<string, string> data);

    public abstract void Report(Exception exception);

    /// <summary>Whom later reports belong to.</summary>
    public abstract void SetPlayer(Pid playerId);
}
