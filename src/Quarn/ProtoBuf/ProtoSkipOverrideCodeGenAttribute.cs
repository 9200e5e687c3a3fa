namespace Quarn.Core.ProtoBuf;

/// <summary>Closes a message class and its subclasses to field paths and clones.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProtoSkipOverrideCodeGenAttribute : Attribute;
