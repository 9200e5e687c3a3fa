/*
 * Computes the checksums of game records and of the collections that hold them. A record combines
 * its fields with XOR or asks its own class for a number; collections go through the shared list,
 * set and dictionary helpers, which call back into the overload that fits their items. Note and
 * NoteRecord then write the log line and hand the number on unchanged. Both sides must combine the
 * same fields in the same way, so any change here alters the numbers that are compared.
 */
using Quarn.Core.QLogger;

namespace TransactionSystem;

public static partial class ChecksumHelper
{
    /// <summary>
    /// Indexed by the enum's value, which works as long as the values run from 0 without gaps. The
    /// field name reaches the log only, so the blank one used here gives the same number as
    /// "Offset" does. Renaming an enum member changes its checksum.
    /// </summary>
    private static readonly int[] OffsetChecksums = [.. Enum.GetNames<TileReference>().Select(static n => GetChecksum(n, "", null))];

    /// <summary>
    /// XOR makes the order of these lines irrelevant to the number, though it sets the order of the
    /// log. A field that is not listed here has no effect on the checksum. A null tile counts 0 and
    /// leaves no log line.
    /// </summary>
    public static int GetChecksum(TileData? tile, string fieldName, OperationLog? operationLog) => tile is null
        ? 0
        : NoteRecord(
            GetChecksum(tile.Offset, operationLog)
            ^ GetChecksum(tile.Id, "Id", operationLog)
            ^ GetChecksum(tile.Seed, "Seed", operationLog)
            ^ GetChecksum(tile.Rotation, "Rotation", operationLog)
            ^ GetChecksum(tile.PaletteId, "PaletteId", operationLog)
            ^ GetChecksum(tile.CritterId, "CritterId", operationLog)
            ^ GetChecksum(tile.Xp, "Xp", operationLog)
            ^ GetChecksum(tile.Population, "Population", operationLog)
            ^ GetChecksum(tile.ConstructionTime, "ConstructionTime", operationLog)
            ^ GetChecksum(tile.CreatedAt, "CreatedAt", operationLog)
            ^ GetChecksum(tile.PaidThrough, "PaidThrough", operationLog),
            "TileData",
            fieldName,
            operationLog);

    /// <summary>
    /// The city works out its own number; only the log line is added here. Unlike the other
    /// records, a city must not be null.
    /// </summary>
    public static int GetChecksum(CityData city, string fieldName, OperationLog? operationLog) =>
        NoteRecord(city.GetSavedChecksum(operationLog), "CityData", fieldName, operationLog);

    public static int GetChecksum(TileVisit? visit, string fieldName, OperationLog? operationLog) => visit is null
        ? 0
        : NoteRecord(
            GetChecksum(visit.Visitor, "Visitor", operationLog) ^ GetChecksum(visit.Data, "Data", operationLog),
            "TileVisit",
            fieldName,
            operationLog);

    /// <summary>
    /// A null visit counts 0 but still takes up a place, so it shifts the visits before it.
    /// </summary>
    public static int GetChecksum(List<TileVisit>? visits, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(visits, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The payload alone decides the number. It must be there whenever data is, since its
    /// enumerator is taken without a check.
    /// </summary>
    public static int GetChecksum(TapToCollectData? data, string fieldName, OperationLog? operationLog) => data is null
        ? 0
        : NoteRecord(GetChecksum(data.Payload.GetEnumerator(), "Payload", operationLog), "TapToCollectData", fieldName, operationLog);

    /// <summary>
    /// The citizen supplies the number itself; null counts 0 without a log line.
    /// </summary>
    public static int GetChecksum(CitizenData? citizen, string fieldName, OperationLog? operationLog) =>
        citizen is null ? 0 : NoteRecord(citizen.GetSavedChecksum(operationLog), "CitizenData", fieldName, operationLog);

    public static int GetChecksum(CitizenActionData? action, string fieldName, OperationLog? operationLog) =>
        action is null ? 0 : NoteRecord(action.GetSavedChecksum(operationLog), "CitizenActionData", fieldName, operationLog);

    /// <summary>
    /// The label "DailyTaskData" differs from the class name but appears only in the log, never in
    /// the number.
    /// </summary>
    public static int GetChecksum(BattlePassTaskData? task, string fieldName, OperationLog? operationLog) =>
        task is null ? 0 : NoteRecord(task.GetSavedChecksum(operationLog), "DailyTaskData", fieldName, operationLog);

    /// <summary>
    /// PurchaseIntent handles the whole list, its log lines included, so no Note is added here.
    /// </summary>
    public static int GetChecksum(IList<PurchaseIntent>? list, string fieldName, OperationLog? operationLog) =>
        PurchaseIntent.GetChecksum(list, fieldName, operationLog);

    /// <summary>
    /// Takes the dictionary itself, not its enumerator, so that it can serve as the value function
    /// for the nested dictionary below. Null gives 0, as an empty dictionary does, but without a
    /// log line.
    /// </summary>
    public static int GetChecksum(Dictionary<string, Observable<int>>? values, string fieldName, OperationLog? operationLog) => values is null
        ? 0
        : Note(GetDictionaryChecksum(values.GetEnumerator(), GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The two GetChecksum arguments look alike but are different overloads, chosen by the key type
    /// and the value type. The same holds for the overloads that follow. The enumerator is a struct
    /// and arrives as a copy, so the caller's own does not move.
    /// </summary>
    public static int GetChecksum(Dictionary<string, int>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// An int is its own checksum, so an entry with key 3 and value 5 counts 3 ^ (5 rotated left by
    /// 3) = 3 ^ 40 = 43.
    /// </summary>
    public static int GetChecksum(Dictionary<int, int>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(Dictionary<string, long>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// Mixes both rules: the order of visits within one list counts, the order of the dictionary's
    /// entries does not.
    /// </summary>
    public static int GetChecksum(Dictionary<int, List<TileVisit>>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(Dictionary<int, TapToCollectData>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(Dictionary<string, DateTimeOffset>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// Keys are folded to 32 bits before they turn the value's bits.
    /// </summary>
    public static int GetChecksum(Dictionary<long, DateTimeOffset>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The rating data has its own method, so a lambda adapts it to the delegate. It is static and
    /// captures nothing.
    /// </summary>
    public static int GetChecksum(Dictionary<string, AppRatingData>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, static (r, name, log) => r.GetChecksum(name, log), operationLog), fieldName, operationLog);

    public static int GetChecksum(Dictionary<string, CityData>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// Each inner dictionary is reduced to one number first, which its outer key then rotates, so
    /// moving an inner dictionary to another key shows.
    /// </summary>
    public static int GetChecksum(
        Dictionary<string, Dictionary<string, Observable<int>>>.Enumerator entries, string fieldName, OperationLog? operationLog) =>
        Note(GetDictionaryChecksum(entries, GetChecksum, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The list overloads accept null, which counts 0 and, unlike a null record, is still logged.
    /// </summary>
    public static int GetChecksum(IList<string>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(IList<long>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(IList<DateTimeOffset>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(IList<CitizenData>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(IList<CitizenActionData>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    public static int GetChecksum(IList<BattlePassTaskData>? list, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(list, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The items are summed, so two sets with the same items match whatever order they were added
    /// in.
    /// </summary>
    public static int GetChecksum(HashSet<string>.Enumerator items, string fieldName, OperationLog? operationLog) =>
        Note(GetSetChecksum(items, GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>Empty cells don't count: the saved text leaves them out as well. Every log calls the board "Tiles".</summary>
    public static int GetChecksum(Dictionary<int, TileData>.Enumerator tiles, string _, OperationLog? operationLog)
    {
        var checksum = 0;
        while (tiles.MoveNext())
        {
            // Only a tile that is there and empty is skipped. A null value passes this test, and
            // its entry then counts as the key alone, because the tile gives 0 and 0 stays 0 when
            // rotated.
            if (tiles.Current.Value is not { IsEmpty: true })
            {
                // Summing keeps the result independent of the order in which cells were filled.
                checksum += GetEntryChecksum(tiles.Current, GetChecksum, GetChecksum, operationLog);
            }
        }

        return Note(checksum, "Tiles", operationLog);
    }

    // The name counts, not the number. It is one of four, so its checksum is at hand when nobody wants the log line.
    private static int GetChecksum(TileReference offset, OperationLog? operationLog) =>
        operationLog is null && (uint)offset < (uint)OffsetChecksums.Length
            ? OffsetChecksums[(int)offset]
            : GetChecksum(offset.ToString(), "Offset", operationLog);

    /// <summary>
    /// The doubled braces survive interpolation as {0} and {1} for the log to fill in, so a record
    /// label must not contain braces itself. Without a log the string is not even built.
    /// </summary>
    private static int NoteRecord(int checksum, string record, string fieldName, OperationLog? operationLog)
    {
        operationLog?.AppendLineFormat(LogLevel.Info, $"Checksum: {{0}}: {record} = {{1}}", fieldName, checksum);
        return checksum;
    }
}
