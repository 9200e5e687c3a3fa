using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class MinigameResult
{
    [ProtoMember(1)] public string? id;
    [ProtoMember(2)] public int amount;
}
