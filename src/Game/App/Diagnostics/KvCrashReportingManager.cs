/*
 * Passes breadcrumbs, caught exceptions and the player's id on to the CrashReporter that Init has
 * set. Calls made before Init, or after Init(null), do nothing. The breadcrumb overloads with less
 * data end in the one that takes a dictionary.
 */
using Quarn.Game.CrashReporting;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Breadcrumbs and caught exceptions, from anywhere. Before the services exist they are dropped.</summary>
public static class KvCrashReportingManager
{
    private static readonly PerHost<CrashReporter?> Reporter = new(static () => null);

    /// <summary>
    /// Shared by all breadcrumbs without data, so a reporter must not add to it.
    /// </summary>
    private static readonly Dictionary<string, string> NoData = [];

    public static void Init(CrashReporter? crashReporter) => Reporter.Value = crashReporter;

    public static void SetUser(Pid playerId) => Reporter.Value?.SetPlayer(playerId);

    /// <param name="breadcrumb30Char">At most 30 characters are shown.</param>
    public static void LeaveBreadcrumb(string breadcrumb30Char) => LeaveBreadcrumb(breadcrumb30Char, NoData);

    public static void LeaveBreadcrumb(string breadcrumbTitle30Char, string breadcrumbDetail) =>
        LeaveBreadcrumb(breadcrumbTitle30Char, new Dictionary<string, string> { ["-"] = breadcrumbDetail });

    public static void LeaveBreadcrumb(string breadcrumbTitle30Char, IDictionary<string, string> data) =>
        Reporter.Value?.Trace(breadcrumbTitle30Char, data);

    public static void LogHandledException(Exception e) => Reporter.Value?.Report(e);
}
