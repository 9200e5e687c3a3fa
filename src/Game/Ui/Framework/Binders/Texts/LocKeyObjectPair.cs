namespace Spirefold;

/// <param name="State">One state, or several in one text.</param>
public readonly record struct LocKeyObjectPair(string State, string LocKeyString);
