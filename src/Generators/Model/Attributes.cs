/*
 * Names the attributes that declare message contracts and finds them on Roslyn symbols. All yields
 * the matching attribute data, Has asks only whether there is any, and Argument then takes a
 * constructor argument out of one match by position.
 */
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>The attributes that declare contracts, found by name: the generator can't refer to the assembly they are in.</summary>
internal static class Attributes
{
    public const string Namespace = "Quarn.Core.ProtoBuf";

    public const string Contract = "ProtoContractAttribute";
    public const string Member = "ProtoMemberAttribute";
    public const string Include = "ProtoIncludeAttribute";
    public const string SurrogateFor = "ProtoSurrogateForAttribute";
    public const string SkipOverrideCodeGen = "ProtoSkipOverrideCodeGenAttribute";
    public const string Cloned = "ProtoClonedAttribute";

    /// <summary>
    /// Compares the simple name and the namespace, so an attribute of the same name from another
    /// namespace doesn't count.
    /// </summary>
    public static IEnumerable<AttributeData> All(this ISymbol symbol, string attribute) =>
        symbol.GetAttributes().Where(data =>
            data.AttributeClass is { } type && type.Name == attribute && type.ContainingNamespace.ToDisplayString() == Namespace);

    public static bool Has(this ISymbol symbol, string attribute) => symbol.All(attribute).Any();

    /// <summary>
    /// A missing argument or one of another type gives default. A field number that can't be read
    /// thus becomes 0, which DeclarationReader.Claim refuses.
    /// </summary>
    public static T? Argument<T>(this AttributeData data, int index) =>
        data.ConstructorArguments.Length > index && data.ConstructorArguments[index].Value is T value ? value : default;
}
