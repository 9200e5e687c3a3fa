using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>How records compare the maps in them.</summary>
internal static class ConversationEquality
{
    /// <summary>The same entries, in the same order. Null equals null only.</summary>
    public static bool InOrder(IDictionary<string, object?>? left, IDictionary<string, object?>? right) =>
        left is null || right is null ? left == right : left.SequenceEqual(right);

    /// <summary>The same entries in any order. Null equals null only.</summary>
    public static bool OfContents<TKey, TValue>(IDictionary<TKey, TValue>? left, IDictionary<TKey, TValue>? right) =>
        left is null || right is null ? left == right : CollectionsUtil.SameContents(left, right);
}
