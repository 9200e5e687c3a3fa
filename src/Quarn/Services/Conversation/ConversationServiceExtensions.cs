/*
 * Turns ranges, access types, permissions, filters and report categories into the dictionaries,
 * words and numbers used in requests. The list forms split a flags value into its single flags and
 * then convert each one, while StringValue converts its value whole. Since words come from enum
 * member names, renaming a member changes what is written.
 */
using System.Numerics;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>How the service writes what callers choose.</summary>
public static class ConversationServiceExtensions
{
    /// <summary>Only the bounds that are set.</summary>
    public static Dictionary<string, object?> ToDictionary(this Range range)
    {
        var members = new Dictionary<string, object?>();
        // The extreme values that Range(int) fills in mean "no bound": new Range(10) gives just
        // limit = 10, and new Range(5, long.MaxValue, 0) just begin = 5.
        if (range.Begin != long.MinValue)
        {
            members["begin"] = range.Begin;
        }

        if (range.End != long.MaxValue)
        {
            members["end"] = range.End;
        }

        if (range.Limit > 0)
        {
            members["limit"] = range.Limit;
        }

        return members;
    }

    public static string StringValue(this AccessType type) => ToWord(type);

    public static string StringValue(this Permission permission) => ToWord(permission);

    public static List<string> ListValue(this Permission permissions) => ToWords(permissions);

    public static List<string> ListValue(this ConversationFilter filter) => ToWords(filter);

    public static List<string> ListValue(this JoinFilter filter) => ToWords(filter);

    public static List<string> ListValue(this SubscribersFilter filter) => ToWords(filter);

    /// <summary>Counted from 0.</summary>
    public static List<int> ListValue(this ReportCategoryCode codes) =>
        [.. EnumUtils.GetFlags(codes).Select(static code => BitOperations.TrailingZeroCount((int)code))];

    private static List<string> ToWords<T>(T flags)
        where T : struct, Enum => [.. EnumUtils.GetFlags(flags).Select(ToWord)];

    private static string ToWord<T>(T value)
        where T : struct, Enum
    {
        var name = value.ToString();
        // Lowers the first letter alone, so AbcDef becomes abcDef.
        return char.ToLowerInvariant(name[0]) + name[1..];
    }
}
