/*
 * Adds members to a JsonFragment through extension methods that change the fragment in place and
 * return it, so that a call's data can be written as one chain. With a key, With writes the member
 * whatever its value, while Maybe leaves it out when the value is null or, for a text, empty. The
 * overloads for ids, times and taxonomies convert their value and pass it on to these. Members are
 * written in the order of the calls.
 */
using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>The members of tracking calls, in the forms that the tracking service reads. An optional member is left out when it isn't set.</summary>
internal static class TrackFields
{
    public static JsonFragment With(this JsonFragment json, string key, string? text)
    {
        json.Put(key, text);
        return json;
    }

    public static JsonFragment With(this JsonFragment json, string key, long number)
    {
        json.Put(key, number);
        return json;
    }

    /// <summary>JSON has no form for what is not a number.</summary>
    public static JsonFragment With(this JsonFragment json, string key, double number)
    {
        // NaN and both infinities are written as 0, so the key is still there.
        json.Put(key, double.IsFinite(number) ? number : 0);
        return json;
    }

    public static JsonFragment Maybe(this JsonFragment json, string key, string? text) => string.IsNullOrEmpty(text) ? json : json.With(key, text);

    /// <summary>
    /// Only null leaves the member out; zero is written.
    /// </summary>
    public static JsonFragment Maybe(this JsonFragment json, string key, long? number) => number is { } set ? json.With(key, set) : json;

    public static JsonFragment Maybe(this JsonFragment json, string key, double? number) => number is { } set ? json.With(key, set) : json;

    /// <summary>
    /// False counts as set and is written. Only null is skipped.
    /// </summary>
    public static JsonFragment Maybe(this JsonFragment json, string key, bool? value)
    {
        if (value is { } set)
        {
            json.Put(key, set);
        }

        return json;
    }

    /// <summary>
    /// The cast to long? selects the number overload, which also takes care of null.
    /// </summary>
    public static JsonFragment Maybe(this JsonFragment json, string key, Snid? snid) => json.Maybe(key, (long?)snid);

    public static JsonFragment Maybe(this JsonFragment json, string key, ClientId? client) => json.Maybe(key, (long?)client);

    /// <summary>
    /// ToString selects the text overload, so a player's id is written as a text.
    /// </summary>
    public static JsonFragment Maybe(this JsonFragment json, string key, Pid? player) => json.Maybe(key, player?.ToString());

    public static JsonFragment Maybe(this JsonFragment json, string key, Qid? account) => json.Maybe(key, account?.ToString());

    /// <summary>
    /// Writes the account as a number, where Maybe would write the same account as a text.
    /// </summary>
    public static JsonFragment MaybeNumber(this JsonFragment json, string key, Qid? account) => json.Maybe(key, account?.Value);

    public static JsonFragment MaybeTime(this JsonFragment json, string key, DateTime? time) =>
        time is { } set ? json.With(key, TimeUtil.DateTimeToTimestamp(set)) : json;

    /// <summary>
    /// Null leaves the key out, but an empty list is written as an empty array. Each item is
    /// written as a text, numbers included.
    /// </summary>
    public static JsonFragment Maybe<T>(this JsonFragment json, string key, IReadOnlyList<T>? ids)
    {
        if (ids is not null)
        {
            // The key has to come before the array, and the array is opened with its item count,
            // so the list must not change until ArrayEnd.
            json.ObjectKey(key);
            json.ArrayBegin(ids.Count);
            foreach (var id in ids)
            {
                json.Write(id?.ToString());
            }

            json.ArrayEnd();
        }

        return json;
    }

    /// <summary>When it happened on the device: now, unless the caller knows better.</summary>
    public static JsonFragment At(this JsonFragment json, DateTime? time) =>
        json.With("clientDeviceTs", time is { } set ? TimeUtil.DateTimeToTimestamp(set) : TimeUtil.CurrentTimestamp());

    /// <summary>
    /// A missing taxonomy makes each level null, so nothing is written. Otherwise only the levels
    /// that are set appear.
    /// </summary>
    public static JsonFragment With(this JsonFragment json, Taxonomy? taxonomy) => json
        .Maybe("kingdom", taxonomy?.Kingdom)
        .Maybe("phylum", taxonomy?.Phylum)
        .Maybe("class", taxonomy?.Class)
        .Maybe("family", taxonomy?.Family)
        .Maybe("genus", taxonomy?.Genus);

    /// <summary>In place of the levels that a send key stands for.</summary>
    public static JsonFragment WithOverride(this JsonFragment json, Taxonomy? taxonomy) => json
        .Maybe("overrideKingdom", taxonomy?.Kingdom)
        .Maybe("overridePhylum", taxonomy?.Phylum)
        .Maybe("overrideClass", taxonomy?.Class)
        .Maybe("overrideFamily", taxonomy?.Family)
        .Maybe("overrideGenus", taxonomy?.Genus);

    /// <summary>Members whose keys end in a number, counted from 1.</summary>
    public static JsonFragment MaybeEach(this JsonFragment json, string key, params ReadOnlySpan<string?> texts)
    {
        // A skipped text still uses up its number, so each key tells the text's place: "a", null,
        // "c" under "item" give item1 and item3.
        for (var i = 0; i < texts.Length; i++)
        {
            json.Maybe(Numbered(key, i), texts[i]);
        }

        return json;
    }

    /// <summary>
    /// Turns an index from 0 into a suffix from 1: "item" and 0 give "item1".
    /// </summary>
    public static string Numbered(string key, int index) => string.Create(CultureInfo.InvariantCulture, $"{key}{index + 1}");
}
