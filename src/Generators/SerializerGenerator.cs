/*
 * Reads each class with the contract attribute into a Declaration and feeds three outputs from it.
 * The contracts alone drive the files per class; short entries of all contracts drive the one
 * dispatching file; and the declarations, joined with the types that surrogates stand for, drive
 * the diagnostics. Each output runs again only when its own input changes, which rests on the
 * models comparing by value.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Spirefold.Generators.Emit;
using Spirefold.Generators.Model;

namespace Spirefold.Generators;

/// <summary>
/// Makes the serializer of all message classes of an assembly. Each class gets a file of its own, written anew only when
/// the class's numbered members change.
/// </summary>
[Generator(LanguageNames.CSharp)]
public sealed class SerializerGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var declarations = context.SyntaxProvider.ForAttributeWithMetadataName(
            $"{Attributes.Namespace}.{Attributes.Contract}",
            static (node, _) => node is ClassDeclarationSyntax,
            static (attributed, _) => DeclarationReader.Read((INamedTypeSymbol)attributed.TargetSymbol));

        // Leaves the problems behind: they hold text positions, which shift with edits that don't
        // touch the contract and would cause needless output.
        var contracts = declarations.Select(static (declaration, _) => declaration.Contract).WithTrackingName("Contracts");
        context.RegisterSourceOutput(contracts, static (output, contract) =>
        {
            output.AddSource($"{contract.Type.Id}.g.cs", MessageEmitter.Emit(contract));
            // Surrogates and classes marked to be skipped get a serializer, but no path walks and
            // no clone code.
            if (contract is { IsReachable: true, Stands: null })
                output.AddSource($"{contract.Type.Id}.Access.g.cs", EmitAccess(contract));
        });

        // The wrapping is needed for caching: an ImmutableArray equals another only if both share
        // the same underlying array, while EquatableArray compares the items.
        var entries = contracts.Select(static (contract, _) => DispatchEmitter.Entry.Of(contract)).Collect()
            .Select(static (all, _) => new EquatableArray<DispatchEmitter.Entry>(all)).WithTrackingName("Entries");
        context.RegisterSourceOutput(entries, static (output, all) =>
        {
            // Without any message class, no dispatching file is written.
            if (all.Count > 0)
                output.AddSource("GeneratedSerializer.g.cs", DispatchEmitter.Emit(all));
        });

        // Has to be collected from the whole assembly, since the surrogate for a member's type may
        // be declared in any class.
        var surrogates = contracts.Select(static (contract, _) => contract.Stands).Where(static stands => stands is not null).Collect();
        context.RegisterSourceOutput(declarations.Combine(surrogates), static (output, pair) =>
        {
            var (declaration, carried) = pair;
            // A problem with a type from elsewhere counts only if no surrogate stands for that
            // type; the other problems are reported regardless.
            var unknown = declaration.Foreign.Where(member => !carried.Contains(member.Type)).Select(member => member.Problem);
            foreach (var problem in declaration.Problems.Concat(unknown))
                output.ReportDiagnostic(problem.ToDiagnostic());
        });
    }

    /// <summary>
    /// Both emitters write into the same open class, one after the other; it is partial because
    /// each contract adds its own part in a file of its own.
    /// </summary>
    private static string EmitAccess(Contract contract)
    {
        var code = CodeWriter.ForPartOf("public static partial class GeneratedSerializerOverrides");
        new PathEmitter(contract, code).Emit();
        code.Line();
        new CloneEmitter(contract, code).Emit();
        code.Close();
        return code.ToString();
    }
}
