namespace Quarn.Core.ProtoBuf;

/// <summary>One nested message between its start and its end; handed back to whoever gave it out.</summary>
public readonly record struct SubItemToken(int Value);
