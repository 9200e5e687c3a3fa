namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Members of the marked message class, and of its subclasses, can't be reached by a field path, and its objects aren't cloned.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProtoSkipOverrideCodeGenAttribute : Attribute;
