/*
 * Carries a view amount and a JSON text, serialized as fields 3 and 4.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class ViewedMotd : Transaction
{
    [ProtoMember(3)] public int ViewAmount { get; set; }
    [ProtoMember(4)] public string? OxaJson { get; set; }
}
