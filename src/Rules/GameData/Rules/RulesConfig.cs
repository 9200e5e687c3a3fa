namespace RulesSystem;

/// <summary>A rule set; its entries are processed in order, and a later one overwrites an earlier one's overrides.</summary>
public sealed record RulesConfig(RulesAndOverrides[] RulesAndOverridesArray);
