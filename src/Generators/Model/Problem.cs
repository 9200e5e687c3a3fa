using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Spirefold.Generators.Model;

/// <summary>A wrong declaration. Holds plain values: a <see cref="Location"/> would keep its whole source tree alive.</summary>
internal sealed record Problem(DiagnosticDescriptor Rule, string File, TextSpan Span, LinePositionSpan Lines, EquatableArray<string> Arguments)
{
    public static Problem At(ISymbol symbol, DiagnosticDescriptor rule, params string[] arguments)
    {
        var line = symbol.Locations[0].GetLineSpan();
        return new Problem(rule, line.Path, symbol.Locations[0].SourceSpan, line.Span, new([.. arguments]));
    }

    public Diagnostic ToDiagnostic() =>
        Diagnostic.Create(Rule, Location.Create(File, Span, Lines), Arguments.ToArray<object>());
}
