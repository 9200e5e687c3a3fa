namespace Spirefold.Generators.Model;

/// <summary>A numbered member of a message class.</summary>
/// <param name="Key">The keys of a map or of a list of pairs.</param>
/// <param name="Value">The value itself, or the elements of a collection.</param>
internal sealed record Member(int Number, string Name, Shape Shape, Element? Key, Element Value);

internal enum Shape
{
    Single,
    Optional,
    Array,
    List,
    Set,
    Map,
    Pairs,
}
