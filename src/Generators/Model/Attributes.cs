using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>The attributes that declare contracts, found by name: the generator can't refer to the assembly they are in.</summary>
internal static class Attributes
{
    public const string Contract = Namespace + "ProtoContractAttribute";
    public const string Member = Namespace + "ProtoMemberAttribute";
    public const string Include = Namespace + "ProtoIncludeAttribute";
    public const string SurrogateFor = Namespace + "ProtoSurrogateForAttribute";
    public const string SkipOverrideCodeGen = Namespace + "ProtoSkipOverrideCodeGenAttribute";

    private const string Namespace = "Quarn.Core.ProtoBuf.";

    public static IEnumerable<AttributeData> All(this ISymbol symbol, string attribute) =>
        symbol.GetAttributes().Where(data => data.AttributeClass?.ToDisplayString() == attribute);

    public static bool Has(this ISymbol symbol, string attribute) => symbol.All(attribute).Any();

    public static T? Argument<T>(this AttributeData data, int index) =>
        data.ConstructorArguments.Length > index && data.ConstructorArguments[index].Value is T value ? value : default;
}
