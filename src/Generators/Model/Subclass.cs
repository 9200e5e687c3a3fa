namespace Spirefold.Generators.Model;

/// <summary>A direct subclass of a message class and the field that carries it.</summary>
internal sealed record Subclass(int Number, TypeName Type, bool IsReachable);
