using Quarn.Core.Platform;

namespace TransactionSystem;

/// <summary>Experiments of this game began under another name.</summary>
internal static class ExperimentNames
{
    /// <summary>
    /// Replaces the old marker wherever it occurs, for the two app ids of this game only; null
    /// stays null.
    /// </summary>
    public static string? ToOwn(string? experiment, string appId) =>
        appId == BuildSettings.Get("APP_ID") || appId == BuildSettings.Get("TEST_APP_ID")
            ? experiment?.Replace("lunvane_", "spirefold_", StringComparison.Ordinal)
            : experiment;
}
