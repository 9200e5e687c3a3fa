namespace Quarn.Core.ProtoBuf;

/// <summary>Gives a member its field number. Stored files hold the numbers, so one once used is never given to another member.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ProtoMemberAttribute(int tag) : Attribute
{
    public int Tag { get; } = tag;
}
