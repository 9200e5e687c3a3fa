using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <param name="Full">The type as generated code writes it, from the global namespace on.</param>
/// <param name="IsReference">Whether a value may be absent.</param>
internal sealed record TypeName(string Full, bool IsReference)
{
    /// <summary>The type as part of a method name.</summary>
    public string Id => Regex.Replace(Full.Replace("global::", ""), "[^A-Za-z0-9]", "_");

    public static TypeName Of(ITypeSymbol type) =>
        new(type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat), type.IsReferenceType);

    public override string ToString() => Full;
}
