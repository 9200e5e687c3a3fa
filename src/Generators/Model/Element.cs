namespace Spirefold.Generators.Model;

/// <param name="Family">The message class that a <see cref="Kind.Message"/> is written and read as.</param>
/// <param name="IsReachable">Whether field paths lead into the message and clones copy it.</param>
internal sealed record Element(Kind Kind, TypeName Type, TypeName? Family = null, bool IsReachable = false);

internal enum Kind
{
    Int32,
    Int64,
    Boolean,
    Single,
    Double,
    String,
    Bytes,
    Enum,
    Message,

    /// <summary>A type from elsewhere, which travels as the message of its surrogate.</summary>
    Surrogate,
}
