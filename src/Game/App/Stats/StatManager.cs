/*
 * Passes counts, milestones and loading times to the batched tracking service. The TrackCount
 * overloads all end in WriteTrackCount, which packs the five names below the counter into a
 * Taxonomy. TrackMilestone goes to the service directly, because it needs the result before it
 * marks the milestone in the saved game through a transaction.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Counts what players do, by six levels of names. Skipped levels are null. As long as there is no tracking service, counts are dropped.
/// </summary>
public sealed partial class StatManager
{
    /// <summary>
    /// Looked up anew at each use, so counts begin to flow as soon as the service exists. Null if
    /// any step on the way is missing.
    /// </summary>
    private static TrackServiceBase? Track => ClientPackages.InstanceOrNull?.Track?.BatchedService;

    public static void TrackCount(string? counter, string? kingdom, int value) =>
        WriteTrackCount(counter, kingdom, null, null, null, null, null, value);

    public static void TrackCount(string? counter, string? kingdom, string? phylum, int value) =>
        WriteTrackCount(counter, kingdom, phylum, null, null, null, null, value);

    /// <summary>
    /// The number of arguments decides the level of each name. To fill a lower level, pass null for
    /// those above it: "offline", null, null, session puts the session at family.
    /// </summary>
    public static void TrackCount(string? counter, string? kingdom, string? phylum, string? @class, int value) =>
        WriteTrackCount(counter, kingdom, phylum, @class, null, null, null, value);

    public static void TrackCount(string? counter, string? kingdom, string? phylum, string? @class, string? family, int value) =>
        WriteTrackCount(counter, kingdom, phylum, @class, family, null, null, value);

    public static void TrackCount(string? counter, string? kingdom, string? phylum, string? @class, string? family, string? genus, int value) =>
        WriteTrackCount(counter, kingdom, phylum, @class, family, genus, null, value);

    public static void TrackCount(
        string? counter, string? kingdom, string? phylum, string? @class, string? family, string? genus, string? milestone, int value) =>
        WriteTrackCount(counter, kingdom, phylum, @class, family, genus, milestone, value);

    public static void TrackCount(string? counter, Taxonomy taxonomy, int value) => TrackCount(counter, taxonomy, null, value);

    public static void TrackCount(string? counter, Taxonomy taxonomy, string? milestone, int value) =>
        WriteTrackCount(counter, taxonomy.Kingdom, taxonomy.Phylum, taxonomy.Class, taxonomy.Family, taxonomy.Genus, milestone, value);

    public static void WriteTrackCount(
        string? counter, string? kingdom, string? phylum, string? @class, string? family, string? genus, string? milestone, int value)
    {
        // Taken once into a local, so the service that was checked is the one that is used.
        if (Track is { } track)
        {
            QTrackUtil.TrackCount(track, counter, new Taxonomy(kingdom, phylum, @class, family, genus), milestone, value);
        }
    }

    /// <summary>Something that each player reaches once, unless it may repeat. Whether it was sent is kept in the saved game.</summary>
    public static async Task TrackMilestone(string milestone, string value, ModelRoot? modelRoot, bool isRepeatingMilestone)
    {
        // Also fails when the blob or the processor is null, so both are set from here on.
        if (modelRoot is not { LocalPlayerInfo.Blob: { } blob, TransactionProcessor: { } processor })
        {
            Log<StatManager>.Error("ModelRoot or its blob or ClientTransactionProcessor is null; cannot fire milestone stat - returning early.");
            return;
        }

        // One that nobody hears is still to be sent.
        if ((!isRepeatingMilestone && blob.Flags.GetValueOrDefault(milestone) > 0) || ClientPackages.InstanceOrNull?.IsTracking != true || Track is not { } track)
        {
            return;
        }

        // Sent before the flag is set: if sending fails, the flag stays unset and a later call
        // tries again. The names go out in lower case, while the flag keeps the milestone's own
        // spelling, as the check above does.
        if (!(await track.LogMilestone(milestone.ToLowerInvariant(), value.ToLowerInvariant())).IsSuccessful)
        {
            Log<StatManager>.Error("Unsuccessful result from BatchedService.LogMilestone.  Returning early.");
        }
        else if (!isRepeatingMilestone && (await processor.CommitAsync(new AddMilestoneStatFlag(milestone))).ResultType != CommitResultType.Success)
        {
            // The milestone has been sent but not marked, so the next call would send it again.
            Log<StatManager>.Error("AddMilestoneStatFlag transaction result was not successful.  There may be a duplicate Milestone stat fired.");
        }
    }

    /// <summary>Counts in whole milliseconds, by device.</summary>
    public static void TrackLoadingTime(string kingdom, string? phylum, float seconds, string? step)
    {
        // The count drops the fraction: 0.0127 seconds is about 12.7 milliseconds and is counted
        // as 12. The debug log gets the value with its fraction.
        var milliseconds = seconds * 1000;
        // Model, operating system and application version take the class, family and genus levels,
        // and the step goes in as the milestone.
        WriteTrackCount(
            "performance", kingdom, phylum, Device.Model, Device.OperatingSystem, Device.ApplicationVersion, step, (int)milliseconds);
        KvDebugLog.LogLoadingTime(kingdom, phylum, milliseconds, step);
    }
}
