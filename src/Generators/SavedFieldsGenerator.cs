/*
 * Collects the properties marked with the saved attribute and writes one source file per class
 * that has any. The fields pass through SavedField.Read, are grouped by namespace and class, put
 * in source order and handed to SavedFieldsEmitter.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Spirefold.Generators.Emit;
using Spirefold.Generators.Model;

namespace Spirefold.Generators;

/// <summary>Makes everything that names each field of a saved game out of the fields' declarations, in their order.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class SavedFieldsGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Offsets such as 120 and 340 become positions 0 and 1. An edit that only shifts the
        // properties thus leaves the array equal, and its file isn't emitted again.
        var classes = context.SyntaxProvider
            .ForAttributeWithMetadataName(SavedField.Attribute, static (node, _) => node is PropertyDeclarationSyntax, static (field, _) => SavedField.Read(field))
            .Collect()
            .SelectMany(static (fields, _) => fields.GroupBy(static f => (f.Namespace, f.Class)).Select(static c =>
                new EquatableArray<SavedField>([.. c.OrderBy(static f => f.Position).Select(static (f, i) => f with { Position = i })])));
        context.RegisterSourceOutput(classes, static (output, fields) =>
            output.AddSource($"{fields.First().Class}.Saved.g.cs", SavedFieldsEmitter.Emit([.. fields])));
    }
}
