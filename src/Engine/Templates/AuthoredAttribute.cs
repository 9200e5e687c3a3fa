namespace Spirefold.Engine;

/// <summary>
/// Marks a field or property of a component or data asset as authored: templates and bundles keep it, and instances copy it.
/// Nothing else of a component is kept. Visibility makes no difference.
/// </summary>
/// <remarks>
/// It may hold numbers, texts, enums, structs, arrays, lists, engine objects, and plain classes with all of their fields.
/// References into the same tree point into the copy; assets stay shared.
/// </remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
