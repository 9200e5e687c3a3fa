namespace Spirefold.Generators.Model;

/// <summary>A message class as declared: all that its generated code depends on, and nothing else.</summary>
/// <param name="Type">The class, in the form in which generated code names it.</param>
/// <param name="Family">
/// The topmost message class above this one, or the class itself. Messages of the whole family start with the fields of that class.
/// </param>
/// <param name="Stands">The type whose values travel as this message, for a surrogate.</param>
/// <param name="IsReachable">Whether field paths lead into the message and clones copy it.</param>
/// <param name="Inherited">The members that a field path or clone finds in the classes above.</param>
/// <param name="Cloned">Names of the members that clones copy though they don't travel.</param>
internal sealed record Contract(
    TypeName Type,
    TypeName Family,
    TypeName? Stands,
    bool IsAbstract,
    bool IsReachable,
    EquatableArray<Subclass> Subclasses,
    EquatableArray<Member> Members,
    EquatableArray<Member> Inherited,
    EquatableArray<string> Cloned);
