namespace RulesSystem;

/// <summary>When all rules hold, the overrides (output name to value text) apply.</summary>
public sealed record RulesAndOverrides(string? Name, Rule[] Rules, IReadOnlyDictionary<string, string?> Overrides);
