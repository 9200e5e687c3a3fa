using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>How message classes hang together.</summary>
internal static class MessageClasses
{
    /// <summary>The nearest message class above. Classes between may hold behaviour, but no members that travel.</summary>
    public static INamedTypeSymbol? MessageBase(this INamedTypeSymbol type)
    {
        var parent = type.BaseType;
        while (parent is not null && !parent.Has(Attributes.Contract))
            parent = parent.BaseType;
        return parent;
    }

    /// <summary>The topmost message class above, or the class itself.</summary>
    public static INamedTypeSymbol Family(this INamedTypeSymbol type)
    {
        while (type.MessageBase() is { } parent)
            type = parent;
        return type;
    }

    /// <summary>Whether field paths lead into the class; the mark that says no holds for subclasses too.</summary>
    public static bool IsReachable(this INamedTypeSymbol type)
    {
        for (var at = type; at is not null; at = at.BaseType)
        {
            if (at.Has(Attributes.SkipOverrideCodeGen))
                return false;
        }

        return true;
    }
}
