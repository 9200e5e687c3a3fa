namespace Spirefold.Generators.Model;

/// <summary>A message class read from its source: the model, what is wrong with it, and what only the other classes can decide.</summary>
/// <param name="Foreign">For each member of a type from elsewhere, the problem there is unless the type has a surrogate.</param>
internal sealed record Declaration(Contract Contract, EquatableArray<Problem> Problems, EquatableArray<ForeignMember> Foreign);

internal sealed record ForeignMember(TypeName Type, Problem Problem);
