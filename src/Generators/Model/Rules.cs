/*
 * Holds the diagnostics for wrong message classes, all built by Error as errors of one category.
 * DeclarationReader picks one and passes its arguments through Problem.At, in the order of the
 * placeholders, so a changed text must keep to the arguments given there.
 */
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>What can be wrong with a message class.</summary>
internal static class Rules
{
    public static readonly DiagnosticDescriptor NumberTaken = Error(1,
        "Field number taken", "{0}: field number {1} already belongs to {2}");

    public static readonly DiagnosticDescriptor NumberOutOfRange = Error(2,
        "Field number out of range", "{0}: field number {1} is not between 1 and 536870911");

    /// <summary>
    /// Reported for a type that MemberKinds can't classify, and for a type from elsewhere that no
    /// surrogate stands for.
    /// </summary>
    public static readonly DiagnosticDescriptor UnsupportedType = Error(3,
        "Unsupported member type", "{0}: values of type {1} can't be part of a message");

    public static readonly DiagnosticDescriptor NotAssignable = Error(4,
        "Member can't be assigned", "{0} must be an instance member that the whole assembly can read and assign");

    public static readonly DiagnosticDescriptor NoConstructor = Error(5,
        "No constructor for the reader", "{0} needs a constructor without arguments that the whole assembly can call");

    public static readonly DiagnosticDescriptor SubclassWithoutNumber = Error(6,
        "Subclass without field number", "{0} has no [ProtoInclude] on its base class {1}");

    /// <summary>
    /// {1} reads "nothing" when the attribute names no usable class.
    /// </summary>
    public static readonly DiagnosticDescriptor NotASubclass = Error(7,
        "Not a subclass", "{0}: [ProtoInclude] names {1}, which is no message class derived directly from it");

    /// <summary>
    /// Pads the number to three digits, so 7 becomes PROTO007. Numbers must stay distinct, as the
    /// ID is what tells diagnostics apart in build settings.
    /// </summary>
    private static DiagnosticDescriptor Error(int number, string title, string message) =>
        new($"PROTO{number:00}", title, message, "Contracts", DiagnosticSeverity.Error, isEnabledByDefault: true);
}
