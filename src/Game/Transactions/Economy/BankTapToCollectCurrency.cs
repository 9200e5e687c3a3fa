using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Leaves earnings on tiles, where the player taps them.</summary>
[ProtoContract]
public sealed partial class BankTapToCollectCurrency : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(4)] public ModifyTapToCollectBankAction[]? Payloads { get; set; }
    [ProtoMember(5)] public CollectReason Reason { get; set; }

    public enum CollectReason
    {
        NORMAL = 0,
    }
}
