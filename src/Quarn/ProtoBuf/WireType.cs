namespace Quarn.Core.ProtoBuf;

/// <summary>How the value behind a field header is laid out.</summary>
public enum WireType
{
    Variant = 0,
    Fixed64 = 1,

    /// <summary>A length and that many bytes: texts, byte arrays, nested messages and map entries.</summary>
    String = 2,
    Fixed32 = 5,
}
