/*
 * Writes, reads and copies saved values through overloads of three names, so a caller names the
 * operation and the compiler picks the form by the value's static type. Write puts a key and then
 * one value on the JsonTextWriter, and collections go through WriteEach or WriteEntries. Read
 * works on parsed JSON: a single value is returned, with a fallback, while a collection is filled
 * in place by the Populate helpers of PlayerBlob. Copy also fills an existing target. There is no
 * state here, but each Write and its Read must agree on the form of keys and values.
 */
using System.Globalization;
using Quarn.Core.JsonUtil;
using static Spirefold.PlayerBlob;

namespace Spirefold;

/// <summary>How each kind of value is written, read and copied. A new kind needs a line in each group; a new value needs none.</summary>
internal static class SavedValues
{
    /// <summary>
    /// Read turns to its fallback only when extraction gives null, so a 0 has to be written like
    /// any other number to come back as 0.
    /// </summary>
    public static void Write(JsonTextWriter json, string key, int value) => json.Key(key).Value(value);

    public static void Write(JsonTextWriter json, string key, bool value) => json.Key(key).Value(value);

    public static void Write(JsonTextWriter json, string key, string? value) => json.Key(key).Value(value);

    /// <summary>
    /// WriteDate serves single dates, lists and maps alike, so a change to its form reaches them
    /// all and has to suit ObjectToDateTimeOffset too.
    /// </summary>
    public static void Write(JsonTextWriter json, string key, DateTimeOffset value) => WriteDate(json.Key(key), value);

    /// <summary>Only the unusual is written.</summary>
    public static void Write(JsonTextWriter json, string key, TimestampCheckingMode value)
    {
        // With EnableAll no key is written, so Read returns its `missing` argument. The mode
        // survives a round trip only if the caller passes EnableAll there.
        if (value != TimestampCheckingMode.EnableAll)
        {
            // The member's name is stored, not its number. Renaming a member makes Enum.TryParse
            // fail on older data, which then reads as the fallback.
            json.Key(key).Value(value.ToString());
        }
    }

    public static void Write(JsonTextWriter json, string key, IEnumerable<string> list) => WriteList(json.Key(key), list);

    public static void Write(JsonTextWriter json, string key, IEnumerable<long> list) => WriteEach(json.Key(key), list, static (j, n) => j.Value(n));

    public static void Write(JsonTextWriter json, string key, IEnumerable<DateTimeOffset> list) => WriteEach(json.Key(key), list, WriteDate);

    /// <summary>
    /// Nothing here opens an object for the record, so Serialize has to write one complete JSON
    /// value, braces included. The constraint keeps lists of strings, numbers and dates away from
    /// this overload.
    /// </summary>
    public static void Write<T>(JsonTextWriter json, string key, IEnumerable<T> list)
        where T : ISavedRecord => WriteEach(json.Key(key), list, static (j, r) => r.Serialize(j));

    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<string, int>> map) => WriteMap(json.Key(key), map);

    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<string, long>> map) =>
        WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), static (j, n) => j.Value(n));

    /// <summary>
    /// JSON has only texts as keys, so a key 12 is stored as "12" and the matching Read turns it
    /// back with ParseInt.
    /// </summary>
    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<int, int>> map) =>
        WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), static (j, n) => j.Value(n));

    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<string, DateTimeOffset>> map) =>
        WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), WriteDate);

    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<long, DateTimeOffset>> map) =>
        WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), WriteDate);

    public static void Write<T>(JsonTextWriter json, string key, IEnumerable<KeyValuePair<string, T>> map)
        where T : ISavedRecord => WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), static (j, r) => r.Serialize(j));

    public static void Write<T>(JsonTextWriter json, string key, IEnumerable<KeyValuePair<int, T>> map)
        where T : ISavedRecord => WriteEntries(json.Key(key), map, static (j, k) => j.Key(k), static (j, r) => r.Serialize(j));

    /// <summary>Without its empty cells. A city is written with every transaction, so no cell costs a call more than it must.</summary>
    public static void Write(JsonTextWriter json, string key, ObservableDictionary<int, TileData> board)
    {
        // An empty board still gives an empty object, so the key is there even when no tile is.
        json.Key(key).BeginObject();
        foreach (var (index, tile) in board)
        {
            // The test has to come before Key(index), because a key without a value would spoil
            // the JSON. With cell 4 empty and cell 5 built, only "5" is written.
            if (!tile.IsEmpty)
            {
                tile.Serialize(json.Key(index));
            }
        }

        json.EndObject();
    }

    /// <summary>
    /// Visits without a visitor number of at least 1, or without data, are dropped on the way out.
    /// Of visitor 0 with "a", visitor 7 with "" and visitor 7 with "b", only the last is written. A
    /// cell whose visits are all dropped keeps its key, with an empty array.
    /// </summary>
    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<int, List<TileVisit>>> map) => WriteEntries(
        json.Key(key), map, static (j, k) => j.Key(k), static (j, visits) => WriteEach(
            j, visits.Where(static v => v.Visitor >= 1 && !string.IsNullOrEmpty(v.Data)), static (v, visit) => visit.Serialize(v)));

    /// <summary>The results of minigames have always been written as texts.</summary>
    public static void Write(JsonTextWriter json, string key, IEnumerable<KeyValuePair<string, Dictionary<string, Observable<int>>>> map) => WriteEntries(
        json.Key(key), map, static (j, k) => j.Key(k), static (j, results) => WriteEntries(
            j, results, static (r, k) => r.Key(k), static (r, value) => r.Value(value.Value.ToString(CultureInfo.InvariantCulture))));

    /// <summary>
    /// Only null gives way to `missing`: a stored 0 is returned as 0.
    /// </summary>
    public static int Read(IReadOnlyDictionary<string, object?> json, string key, int missing) => ExtractInt(json, key) ?? missing;

    /// <summary>
    /// A stored false stays false even when `missing` is true, because ExtractBool gives a nullable
    /// result.
    /// </summary>
    public static bool Read(IReadOnlyDictionary<string, object?> json, string key, bool missing) => ExtractBool(json, key) ?? missing;

    public static string? Read(IReadOnlyDictionary<string, object?> json, string key, string? missing) => ExtractString(json, key) ?? missing;

    public static DateTimeOffset Read(IReadOnlyDictionary<string, object?> json, string key, DateTimeOffset missing) => ExtractDateTimeOffset(json, key) ?? missing;

    /// <summary>
    /// TryParse returns false for null as well as for an unknown name, so an absent key and an
    /// unreadable mode both end in `missing`.
    /// </summary>
    public static TimestampCheckingMode Read(IReadOnlyDictionary<string, object?> json, string key, TimestampCheckingMode missing) =>
        Enum.TryParse<TimestampCheckingMode>(ExtractString(json, key), out var mode) ? mode : missing;

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, ISet<string> into) => PopulateHashSet(json, into, key);

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<string> into) =>
        PopulateList(json, into, key, static t => ToText(t)!);

    /// <summary>
    /// A null element throws here, before ToInt64 can turn it into a number. The exception rises
    /// into PopulateList, which decides what becomes of the list.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<long> into) =>
        PopulateList(json, into, key, static n => ToInt64(n ?? throw new InvalidCastException()));

    /// <summary>
    /// The lambda isn't static because it captures the key for ObjectToDateTimeOffset. An element
    /// that gives no date becomes default, the first moment of year 1, instead of null.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<DateTimeOffset> into) =>
        PopulateList(json, into, key, t => ObjectToDateTimeOffset(key, t) ?? default);

    /// <summary>
    /// Each record type that is built from a raw element has its own overload, since a C#
    /// constraint can't demand a constructor with a parameter.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<CitizenData> into) =>
        PopulateList(json, into, key, static c => new CitizenData(c));

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<CitizenActionData> into) =>
        PopulateList(json, into, key, static a => new CitizenActionData(a));

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<BattlePassTaskData> into) =>
        PopulateList(json, into, key, static t => new BattlePassTaskData(t));

    /// <summary>
    /// PurchaseIntent is created empty and then filled, unlike the records above, which read
    /// themselves in their constructors.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IList<PurchaseIntent> into) => PopulateList(json, into, key, static i =>
    {
        var intent = new PurchaseIntent();
        // An element of another type makes the cast throw InvalidCastException, so no half-filled
        // intent is returned.
        intent.Deserialize((Dictionary<string, object?>)i!);
        return intent;
    });

    /// <summary>
    /// isStrict picks the converter once for the whole map: ToNonNullInt32 when set, ToInt32
    /// otherwise. Both lambdas are static, so the choice creates no closure.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, int> into, bool isStrict = false) =>
        PopulateDictionary(json, into, key, static k => k, isStrict ? static (_, n) => ToNonNullInt32(n) : static (_, n) => ToInt32(n));

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, long> into) =>
        PopulateDictionary(json, into, key, static k => k, static (_, n) => ToInt64(n));

    /// <summary>
    /// There is no lenient form for maps with number keys: values go through ToNonNullInt32, as in
    /// a strict read of a map with text keys.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<int, int> into) =>
        PopulateDictionary(json, into, key, ParseInt, static (_, n) => ToNonNullInt32(n));

    /// <summary>
    /// Here isStrict leaves the converter alone and instead turns off ignoreConversionExceptions. A
    /// value that gives null without an exception becomes default in both modes.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, DateTimeOffset> into, bool isStrict = false) =>
        PopulateDictionary(json, into, key, static k => k, (_, t) => ObjectToDateTimeOffset(key, t) ?? default, ignoreConversionExceptions: !isStrict);

    /// <summary>
    /// Keys pass through ParseLong because JSON holds them as texts. This map is read leniently in
    /// each call, with no switch for the caller.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<long, DateTimeOffset> into) =>
        PopulateDictionary(json, into, key, ParseLong, (_, t) => ObjectToDateTimeOffset(key, t) ?? default, ignoreConversionExceptions: true);

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, AppRatingData> into) =>
        PopulateDictionary(json, into, key, static k => k, static (_, r) => AppRatingData.Read(r));

    /// <summary>
    /// Each inner map is built anew with fresh observables. Write stores the counts as texts, so
    /// ToInt32 has to accept "12" here.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, Dictionary<string, Observable<int>>> into) =>
        PopulateDictionary(json, into, key, static k => k, static (_, results) => ToObject(results).ToDictionary(
            static r => r.Key, static r => new Observable<int>(ToInt32(r.Value))));

    /// <summary>
    /// ParseTileIndex throws FormatException for a number off the board, so such a key never
    /// reaches `into` as a cell.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<int, TileData> into) =>
        PopulateDictionary(json, into, key, ParseTileIndex, static (_, t) => new TileData(t));

    /// <summary>
    /// A value that is no list gives its cell an empty list of visits instead of an error.
    /// ConvertAll keeps the number and order of the visits.
    /// </summary>
    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<int, List<TileVisit>> into) =>
        PopulateDictionary(json, into, key, ParseInt, static (_, v) => v is List<object?> visits ? visits.ConvertAll(static visit => new TileVisit(visit)) : []);

    public static void Read(IReadOnlyDictionary<string, object?> json, string key, IDictionary<int, TapToCollectData> into) =>
        PopulateDictionary(json, into, key, ParseInt, static (_, c) => new TapToCollectData(c));

    /// <summary>
    /// For types without an overload of their own. The caller's function gets the entry's key as
    /// well as its raw value.
    /// </summary>
    public static void Read<T>(IReadOnlyDictionary<string, object?> json, string key, IDictionary<string, T> into, Func<string, object?, T> read) =>
        PopulateDictionary(json, into, key, static k => k, read);

    public static void Copy<T>(IList<T> into, IList<T> from) => CopyList(into, from);

    public static void Copy<T>(ISet<T> into, ISet<T> from) => CopyHashSet(into, from);

    /// <summary>
    /// The overloads below win only when the caller's static types match theirs. A city map held as
    /// a plain IDictionary would land here and miss ReplaceWith.
    /// </summary>
    public static void Copy<TKey, TValue>(IDictionary<TKey, TValue> into, IDictionary<TKey, TValue> from) => CopyDictionary(into, from);

    /// <summary>Listeners hear of all cities at once.</summary>
    public static void Copy(ObservableDictionary<string, CityData> into, ObservableDictionary<string, CityData> from) => into.ReplaceWith(from);

    /// <summary>Coins are added in place, so each city has records of its own.</summary>
    public static void Copy(IDictionary<int, TapToCollectData> into, IDictionary<int, TapToCollectData> from) =>
        CopyDictionary(into, from.Select(static t => KeyValuePair.Create(t.Key, t.Value.Clone())));

    /// <summary>Listeners hear of each tile that differs, and cells keep their order.</summary>
    public static void Copy(ObservableDictionary<int, TileData> into, ObservableDictionary<int, TileData> from)
    {
        // Setting cell by cell, without clearing first, lets unchanged tiles stay where they are.
        foreach (var (index, tile) in from)
        {
            into[index] = tile;
        }

        // By now `into` has each key of `from`, so a larger count is the sure sign of surplus
        // keys. With 2 and 3 in `into` and 1 and 2 in `from`, it now holds three against two, and
        // 3 is removed. Equal counts spare the search.
        if (into.Count > from.Count)
        {
            // ToList gathers the surplus keys first, so that Remove doesn't change the collection
            // while it is being walked.
            foreach (var index in into.Keys.Where(k => !from.ContainsKey(k)).ToList())
            {
                into.Remove(index);
            }
        }
    }

    /// <summary>
    /// The caller has already written the key, so the array becomes its value. `write` must produce
    /// exactly one value for each item.
    /// </summary>
    private static void WriteEach<T>(JsonTextWriter json, IEnumerable<T> list, Action<JsonTextWriter, T> write)
    {
        json.BeginArray();
        foreach (var item in list)
        {
            write(json, item);
        }

        json.EndArray();
    }

    /// <summary>
    /// An open TKey can't choose among the overloads of Key, so the caller's lambda does. It
    /// returns the writer, on which `write` then puts the value that belongs to the key.
    /// </summary>
    private static void WriteEntries<TKey, TValue>(
        JsonTextWriter json, IEnumerable<KeyValuePair<TKey, TValue>> map, Func<JsonTextWriter, TKey, JsonTextWriter> writeKey, Action<JsonTextWriter, TValue> write)
    {
        json.BeginObject();
        foreach (var (key, value) in map)
        {
            write(writeKey(json, key), value);
        }

        json.EndObject();
    }

    // Maps of the board have room for its cells only, and another player's text may name any.
    private static int ParseTileIndex(string text) =>
        ParseInt(text) is var index && new TileCoordinates(index).IsOnBoard ? index : throw new FormatException("No board has such a tile.");
}
