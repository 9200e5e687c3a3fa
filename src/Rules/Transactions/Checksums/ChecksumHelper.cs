/*
 * Turns simple values into 32-bit checksums and combines them for lists, sets and dictionaries.
 * Each combiner takes a GetChecksumFunc for its items, so one loop serves all item types and
 * nested collections work by passing another overload. Results pass through Note, which logs and
 * returns them, so the calls can be nested in expressions. The field name and the log serve only
 * for tracing; with a null log the work is the same without the lines.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Guilds;

namespace TransactionSystem;

/// <summary>The checksum of a value, logged under the field's name when there is a log.</summary>
public delegate int GetChecksumFunc<in T>(T value, string fieldName, OperationLog? operationLog);

/// <summary>
/// Checksums of everything that a saved game holds. The game server computes the same numbers, so that both sides can tell
/// whether they are in the same state. All arithmetic wraps; unordered collections are summed, ordered ones are shifted.
/// </summary>
public static partial class ChecksumHelper
{
    /// <summary>
    /// The start value and multiplier of the 32-bit FNV-1 hash. Changing either changes the
    /// checksum of all text.
    /// </summary>
    private const uint TextBasis = 2166136261;
    private const uint TextPrime = 16777619;

    public static int GetChecksum(bool value, string fieldName, OperationLog? operationLog) =>
        Note(value ? 1 : 0, value, fieldName, operationLog);

    public static int GetChecksum(byte value, string fieldName, OperationLog? operationLog) => Note(value, value, fieldName, operationLog);

    public static int GetChecksum(int value, string fieldName, OperationLog? operationLog) => Note(value, value, fieldName, operationLog);

    /// <summary>
    /// Both halves of the number count; see Fold.
    /// </summary>
    public static int GetChecksum(long value, string fieldName, OperationLog? operationLog) =>
        Note(Fold(value), value, fieldName, operationLog);

    /// <summary>Fractions differ between machines, so nothing that is saved may hold one.</summary>
    public static int GetChecksum(double value, string fieldName, OperationLog? operationLog) => throw new NotSupportedException();

    public static int GetChecksum(string? value, string fieldName, OperationLog? operationLog)
    {
        if (value is null)
        {
            operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: null = 0", fieldName);
            return 0;
        }

        var hash = TextBasis;
        foreach (var unit in value)
        {
            // Each UTF-16 unit counts as two bytes, low one first, even when the high one is 0, so
            // the result doesn't depend on the machine's byte order. The product is meant to
            // overflow, which needs C#'s default unchecked arithmetic.
            hash = (hash * TextPrime) ^ (byte)unit;
            hash = (hash * TextPrime) ^ (uint)(unit >> 8);
        }

        // The log shows the hash unsigned while the caller gets the same bits as an int, so a hash
        // above 2147483647 is positive in this line and negative in later ones.
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1} = {2}", fieldName, value, hash);
        return (int)hash;
    }

    /// <summary>The clock's reading and its offset both count: the same instant elsewhere is another value.</summary>
    public static int GetChecksum(DateTimeOffset value, string fieldName, OperationLog? operationLog) => Note(
        GetChecksum(value.Ticks, "Ticks", operationLog) ^ GetChecksum(value.Offset.Ticks, "Offset", operationLog),
        value,
        fieldName,
        operationLog);

    /// <summary>
    /// A missing date borrows the text overload's null case: it counts 0 and is logged as null.
    /// </summary>
    public static int GetChecksum(DateTimeOffset? value, string fieldName, OperationLog? operationLog) =>
        value is { } date ? GetChecksum(date, fieldName, operationLog) : GetChecksum((string?)null, fieldName, operationLog);

    /// <summary>
    /// The bytes are taken in ToByteArray's order. There are 16, so even the first is shifted by
    /// only 15 and still counts.
    /// </summary>
    public static int GetChecksum(Guid value, string fieldName, OperationLog? operationLog) =>
        Note(GetListChecksum(value.ToByteArray(), GetChecksum, operationLog), fieldName, operationLog);

    /// <summary>
    /// The id's text is hashed, so a change to its ToString would change the checksum.
    /// </summary>
    public static int GetChecksum(GuildId value, string fieldName, OperationLog? operationLog) =>
        GetChecksum(value.ToString(), fieldName, operationLog);

    /// <summary>
    /// Only the single index made from x and y counts; the pair itself is for the log.
    /// </summary>
    public static int GetChecksum(TileCoordinates value, string fieldName, OperationLog? operationLog)
    {
        var checksum = GetChecksum(TileCoordinates.Index(value.x, value.y), "Coords", operationLog);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: ({1},{2}) = {3}", fieldName, value.x, value.y, checksum);
        return checksum;
    }

    /// <summary>
    /// The value is cast to int directly, so it skips the long overload with its Fold and its log
    /// line. The time of the last modification counts as well, so equal values changed at different
    /// times can differ.
    /// </summary>
    public static int GetChecksum(TimeBasedInt64? value, string fieldName, OperationLog? operationLog) => value is null
        ? 0
        : Note((int)value.InternalValue ^ GetChecksum(value.InternalLastModification, "", operationLog), fieldName, operationLog);

    /// <summary>
    /// Null counts the same as a held 0. A held value is logged twice under its name, first with
    /// the value, then with the checksum alone.
    /// </summary>
    public static int GetChecksum(Observable<int>? value, string fieldName, OperationLog? operationLog) =>
        value is null ? 0 : Note(GetChecksum(value.Value, fieldName, operationLog), fieldName, operationLog);

    public static int GetChecksum(Observable<bool>? value, string fieldName, OperationLog? operationLog) =>
        value is null ? 0 : Note(GetChecksum(value.Value, fieldName, operationLog), fieldName, operationLog);

    /// <summary>
    /// The detour through uint brings the top bits back in at the bottom instead of copying the
    /// sign. The amount counts modulo 32, so any checksum can serve as one: 35 turns as far as 3,
    /// and -1 as far as 31.
    /// </summary>
    public static int RotateLeft(int value, int shiftAmount) => (int)uint.RotateLeft((uint)value, shiftAmount);

    /// <summary>The order counts; what stands more than 32 items before the end no longer does.</summary>
    public static int GetListChecksum<T>(IList<T>? list, GetChecksumFunc<T> getChecksumForItem, OperationLog? operationLog)
    {
        var checksum = 0;
        // A null list makes this comparison false at once, so it counts 0 like an empty one.
        for (var i = 0; i < list?.Count; i++)
        {
            // For example, 1, 2, 3 gives 1, then 2 + 2 = 4, then 8 + 3 = 11, while 3, 2, 1 ends at
            // 17.
            checksum = (checksum << 1) + getChecksumForItem(list[i], "Item", operationLog);
        }

        return checksum;
    }

    /// <summary>Takes the enumerator, which plain and observable sets share, so that nothing is allocated.</summary>
    public static int GetSetChecksum<T>(HashSet<T>.Enumerator items, GetChecksumFunc<T> getChecksumForItem, OperationLog? operationLog)
    {
        var checksum = 0;
        while (items.MoveNext())
        {
            // Addition gives the same total in any order, which matters because a set promises
            // none.
            checksum += getChecksumForItem(items.Current, "Value", operationLog);
        }

        return checksum;
    }

    /// <summary>Each key turns its value's bits, so that swapped values show.</summary>
    public static int GetDictionaryChecksum<TKey, TValue>(
        Dictionary<TKey, TValue>.Enumerator entries,
        GetChecksumFunc<TKey> getChecksumForKey,
        GetChecksumFunc<TValue> getChecksumForValue,
        OperationLog? operationLog)
        where TKey : notnull
    {
        var checksum = 0;
        while (entries.MoveNext())
        {
            checksum += GetEntryChecksum(entries.Current, getChecksumForKey, getChecksumForValue, operationLog);
        }

        return checksum;
    }

    /// <summary>
    /// Shared with the overload for tiles, which runs its own loop to skip empty cells, so both
    /// treat an entry alike.
    /// </summary>
    private static int GetEntryChecksum<TKey, TValue>(
        KeyValuePair<TKey, TValue> entry,
        GetChecksumFunc<TKey> getChecksumForKey,
        GetChecksumFunc<TValue> getChecksumForValue,
        OperationLog? operationLog)
    {
        var key = getChecksumForKey(entry.Key, "Key", operationLog);
        var value = getChecksumForValue(entry.Value, "Value", operationLog);
        // With int keys and values, {1: 1, 2: 2} gives 3 + 10 = 13 and {1: 2, 2: 1} gives 5 + 6 =
        // 11. Without the rotation, XOR alone would not tie a value to its key: 1 ^ 2 equals 2 ^
        // 1.
        var checksum = key ^ RotateLeft(value, key);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: KVP({0}, {1}): {2}", entry.Key, entry.Value, checksum);
        return checksum;
    }

    /// <summary>
    /// XORs the upper half into the lower. Values from 0 to 2147483647 stay as they are, 4294967301
    /// (upper half 1, lower half 5) gives 4, and -1 gives 0.
    /// </summary>
    private static int Fold(long value) => (int)(value >> 32) ^ (int)value;

    /// <summary>
    /// T stays generic so that a value is boxed only when there is a log: the null check skips the
    /// arguments too.
    /// </summary>
    private static int Note<T>(int checksum, T value, string fieldName, OperationLog? operationLog)
    {
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1} = {2}", fieldName, value, checksum);
        return checksum;
    }

    /// <summary>
    /// For collections and records, whose own text would say little; their items have already been
    /// logged by then.
    /// </summary>
    private static int Note(int checksum, string fieldName, OperationLog? operationLog)
    {
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }
}
