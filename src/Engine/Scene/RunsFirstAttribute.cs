namespace Spirefold.Engine;

/// <summary>Its update and late-update hooks run before those of all others, whenever it came to life.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunsFirstAttribute : Attribute;
