/*
 * Works out from a member's declared type which Shape it has and which Kind its values are.
 * Classify first tries the type as one value through ElementOf, then as a collection or nullable,
 * whose parts go through ElementOf in turn by way of Single or Pairs. Null from any of them makes
 * the whole type unsupported, which DeclarationReader reports. Since ElementOf knows no
 * collections except byte[], they don't nest: List<byte[]> passes, List<List<int>> doesn't.
 */
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>Tells how a member travels from its declared type.</summary>
internal static class MemberKinds
{
    private const string Collections = "System.Collections.Generic.";

    /// <summary>None for a type that can't be part of a message.</summary>
    public static Member? Classify(int number, string name, ITypeSymbol type)
    {
        // Has to come before the arrays: byte[] is one value of Kind.Bytes, and as an array it
        // would be refused, because a lone byte is no element.
        if (ElementOf(type) is { } single)
            return new Member(number, name, Shape.Single, null, single);

        // Arrays of KeyValuePair come before other arrays, where the generic pair would be refused
        // as an element. So KeyValuePair<int, string>[] becomes Pairs with an Int32 key and a
        // String value, and int? becomes Optional with an Int32 value.
        return type switch
        {
            IArrayTypeSymbol { Rank: 1, ElementType: INamedTypeSymbol pair } when IsGeneric(pair, "KeyValuePair") =>
                Pairs(number, name, Shape.Pairs, pair),
            IArrayTypeSymbol { Rank: 1 } array => Single(number, name, Shape.Array, array.ElementType),
            INamedTypeSymbol list when IsGeneric(list, "List") => Single(number, name, Shape.List, list.TypeArguments[0]),
            INamedTypeSymbol set when IsGeneric(set, "HashSet") => Single(number, name, Shape.Set, set.TypeArguments[0]),
            INamedTypeSymbol map when IsGeneric(map, "Dictionary") => Pairs(number, name, Shape.Map, map),
            INamedTypeSymbol { OriginalDefinition.SpecialType: SpecialType.System_Nullable_T } optional =>
                Single(number, name, Shape.Optional, optional.TypeArguments[0]),
            _ => null,
        };
    }

    private static Member? Single(int number, string name, Shape shape, ITypeSymbol element) =>
        ElementOf(element) is { } value ? new Member(number, name, shape, null, value) : null;

    /// <summary>
    /// Both halves must be supported; one unknown type refuses the whole member.
    /// </summary>
    private static Member? Pairs(int number, string name, Shape shape, INamedTypeSymbol pair) =>
        ElementOf(pair.TypeArguments[0]) is { } key && ElementOf(pair.TypeArguments[1]) is { } value
            ? new Member(number, name, shape, key, value)
            : null;

    private static Element? ElementOf(ITypeSymbol type)
    {
        var name = TypeName.Of(type);
        // The order matters at the end: a message class would also fit the surrogate case, so the
        // contract attribute is tested first. A short shares Int32 but keeps its own type name, to
        // which generated code casts back. Enums must rest on int. Types the compiler knows
        // specially, such as decimal or DateTime, fit no case and give null, so not even a
        // surrogate can carry them.
        return type switch
        {
            { SpecialType: SpecialType.System_Int32 or SpecialType.System_Int16 } => new Element(Kind.Int32, name),
            { SpecialType: SpecialType.System_Int64 } => new Element(Kind.Int64, name),
            { SpecialType: SpecialType.System_Boolean } => new Element(Kind.Boolean, name),
            { SpecialType: SpecialType.System_Single } => new Element(Kind.Single, name),
            { SpecialType: SpecialType.System_Double } => new Element(Kind.Double, name),
            { SpecialType: SpecialType.System_String } => new Element(Kind.String, name),
            IArrayTypeSymbol { Rank: 1, ElementType.SpecialType: SpecialType.System_Byte } => new Element(Kind.Bytes, name),
            INamedTypeSymbol { EnumUnderlyingType.SpecialType: SpecialType.System_Int32 } => new Element(Kind.Enum, name),
            INamedTypeSymbol message when message.Has(Attributes.Contract) => new Element(
                Kind.Message, name, TypeName.Of(message.Family()), message.IsReachable()),
            INamedTypeSymbol { IsGenericType: false, SpecialType: SpecialType.None, TypeKind: TypeKind.Struct or TypeKind.Class } =>
                new Element(Kind.Surrogate, name),
            _ => null,
        };
    }

    /// <summary>
    /// The original definition reads like System.Collections.Generic.List&lt;T&gt;; the closing
    /// &lt; in the prefix keeps longer names that begin alike from matching.
    /// </summary>
    private static bool IsGeneric(INamedTypeSymbol type, string name) =>
        type.IsGenericType && type.OriginalDefinition.ToDisplayString().StartsWith($"{Collections}{name}<", StringComparison.Ordinal);
}
