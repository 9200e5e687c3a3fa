namespace RulesSystem;

/// <summary>One condition: an input, one of the comparisons of <see cref="RulesProcessor"/>, and the text to compare with.</summary>
public sealed record Rule(string? InputName, string? Comparison, string? RefString);
