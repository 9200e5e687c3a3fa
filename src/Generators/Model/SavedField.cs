/*
 * Describes one property marked for saving, in strings, numbers and flags instead of symbols, so
 * that two runs can be compared by value. Read derives it from the attribute's arguments and the
 * property's type. SavedFieldsGenerator then groups the records by class and replaces Position, at
 * first an offset in the source, with the index within the class.
 */
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>A property that belongs to a saved text, as its attribute declares it.</summary>
internal sealed record SavedField(
    string Namespace, string Class, int Position, string Name, string Missing, SavedShape Shape, string? Key, int Place, bool Counts, bool IsLogged, string Options)
{
    public const string Attribute = "Spirefold.SavedAttribute";

    /// <summary>The value itself, where the property is one or observes one.</summary>
    public string Value => Shape == SavedShape.Observed ? Name + ".Value" : Name;

    public static SavedField Read(GeneratorAttributeSyntaxContext context)
    {
        var property = (IPropertySymbol)context.TargetSymbol;
        var attribute = context.Attributes[0];
        // Holds only the arguments written at the attribute; the lookups below supply a default
        // for each one left out.
        var named = attribute.NamedArguments.ToDictionary(static a => a.Key, static a => a.Value.Value);
        var type = (INamedTypeSymbol)property.Type;
        var key = attribute.ConstructorArguments[0].Value as string;
        var isObserved = type.Name == "Observable";
        // The first match wins. No key makes a Part whatever the type; a settable dictionary is
        // Plain, and only one without a setter is Unordered. What is left counts as a List.
        var shape = key is null ? SavedShape.Part
            : isObserved ? SavedShape.Observed
            : property.SetMethod is not null ? SavedShape.Plain
            : type.Name.EndsWith("Dictionary", StringComparison.Ordinal) || type.Name.EndsWith("HashSet", StringComparison.Ordinal) ? SavedShape.Unordered
            : SavedShape.List;
        // Each piece brings its own leading comma, to be appended to an argument list: IsStrict =
        // true with ReadBy = "X" gives ", isStrict: true, X".
        var options = (named.TryGetValue("IsStrict", out var strict) && strict is true ? ", isStrict: true" : "")
            + (named.TryGetValue("ReadBy", out var readBy) ? $", {readBy}" : "");
        var missing = named.TryGetValue("Missing", out var number) ? number!.ToString() : null;
        // For an Observable the default is that of the value inside: Observable<int> without
        // Missing gives default(int).
        var valueType = (isObserved ? type.TypeArguments[0] : type).ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        // Counts and IsLogged hold unless set to false, but IsLogged also needs a type with
        // Observable in its name, which includes collections such as an ObservableDictionary.
        return new SavedField(
            property.ContainingNamespace.ToDisplayString(),
            property.ContainingType.Name,
            context.TargetNode.SpanStart,
            property.Name,
            missing ?? $"default({valueType})",
            shape,
            key,
            named.TryGetValue("Place", out var place) ? (int)place! : 0,
            !(named.TryGetValue("Counts", out var counts) && counts is false),
            type.Name.Contains("Observable") && !(named.TryGetValue("IsLogged", out var logged) && logged is false),
            options);
    }
}

internal enum SavedShape
{
    Plain,
    Observed,
    List,

    /// <summary>A set or a dictionary.</summary>
    Unordered,

    /// <summary>It has fields of its own.</summary>
    Part,
}
