using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Spirefold;

/// <summary>Hands counts and messages to the tracking service. It tells upper from lower case; the game's reports should not.</summary>
public static class QTrackUtil
{
    /// <summary>Without a counter there is nothing to count.</summary>
    public static void TrackCount(TrackServiceBase trackService, string? counter, Taxonomy taxonomy, string? milestone, int val)
    {
        if (!string.IsNullOrEmpty(counter))
        {
            var (kingdom, phylum, classValue, family, genus) = taxonomy;
            _ = trackService.LogCount(
                Lower(counter), val, new Taxonomy(Lower(kingdom), Lower(phylum), Lower(classValue), Lower(family), Lower(genus)), Lower(milestone));
        }
    }

    public static void TrackCount(TrackServiceBase trackService, string? counter, Taxonomy taxonomy, int val) =>
        TrackCount(trackService, counter, taxonomy, null, val);

    // The levels one by one; those that are missing are the lower ones.

    public static void TrackCount(TrackServiceBase trackService, string? counter, string? kingdom, int val) =>
        TrackCount(trackService, counter, new Taxonomy(kingdom), val);

    public static void TrackCount(TrackServiceBase trackService, string? counter, string? kingdom, string? phylum, int val) =>
        TrackCount(trackService, counter, new Taxonomy(kingdom, phylum), val);

    public static void TrackCount(TrackServiceBase trackService, string? counter, string? kingdom, string? phylum, string? classValue, int val) =>
        TrackCount(trackService, counter, new Taxonomy(kingdom, phylum, classValue), val);

    public static void TrackCount(
        TrackServiceBase trackService, string? counter, string? kingdom, string? phylum, string? classValue, string? family, int val) =>
        TrackCount(trackService, counter, new Taxonomy(kingdom, phylum, classValue, family), val);

    public static void TrackCount(
        TrackServiceBase trackService, string? counter, string? kingdom, string? phylum, string? classValue, string? family, string? genus, int val) =>
        TrackCount(trackService, counter, new Taxonomy(kingdom, phylum, classValue, family, genus), val);

    public static void TrackCount(
        TrackServiceBase trackService,
        string? counter,
        string? kingdom,
        string? phylum,
        string? classValue,
        string? family,
        string? genus,
        string? milestone,
        int val) => TrackCount(trackService, counter, new Taxonomy(kingdom, phylum, classValue, family, genus), milestone, val);

    public static void TrackMessage(
        ClientTransactionProcessor ctp,
        IReadOnlyList<Qid> qidList,
        string? channel,
        string? status,
        string? category,
        string? subcategory,
        string? creative,
        string? genus)
    {
        if (ctp.Context.ServiceLocator.Track is { } track)
        {
            TrackMessage(track.Service, qidList, channel, status, category, subcategory, creative, genus);
        }
    }

    public static void TrackMessage(
        TrackServiceBase trackService,
        IReadOnlyList<Qid> qidList,
        string? channel,
        string? status,
        string? category,
        string? subcategory,
        string? creative,
        string? genus) =>
        _ = trackService.LogMessage(
            qidList, channel, overrideKey1: category, overrideKey2: subcategory, overrideKey3: creative, overrideKey4: genus, status: status);

    private static string? Lower(string? text) => text?.ToLowerInvariant();
}
