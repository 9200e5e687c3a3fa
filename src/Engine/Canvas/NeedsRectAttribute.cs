namespace Spirefold.Engine;

/// <summary>Can only be added to an object that has a <see cref="CanvasRect"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;
