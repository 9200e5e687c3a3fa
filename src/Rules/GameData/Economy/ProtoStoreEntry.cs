using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An offer of the store, for real money or for a currency.</summary>
[ProtoContract]
public sealed partial class ProtoStoreEntry : ProtoData
{
    /// <summary>The season's pass for money.</summary>
    public const string BattlePass = "store_entry_none_battle_pass_00499";

    /// <summary>The same pass for gems, where nothing can be bought for money.</summary>
    public const string BattlePassForGems = "store_entry_none_battle_pass_gems";

    [ProtoMember(1)] public string? Icon { get; set; }
    [ProtoMember(3)] public ProtoGrantEntry[] Grants { get; set; } = [];
    [ProtoMember(4)] public string? CostIapProductCode { get; set; }
    [ProtoMember(5)] public string? CostCurrencyId { get; set; }
    [ProtoMember(7)] public SectionType Section { get; set; }
    [ProtoMember(8)] public bool CostFree { get; set; }
    [ProtoMember(9)] public long CostCurrencyAmount { get; set; }

    /// <summary>A share of the cash that the player has.</summary>
    [ProtoMember(10)] public float CostDynamicCashPercentWallet { get; set; }

    /// <summary>Which of the costs applies; setting a cost does not set it.</summary>
    [ProtoMember(11)] public CostOneofCase CostCase { get; set; }

    [ProtoMember(12)] public DateTimeOffset TimeStart { get; set; }
    [ProtoMember(13)] public DateTimeOffset TimeEnd { get; set; }
    [ProtoMember(14)] public int SortOrder { get; set; }
    [ProtoMember(15)] public int Style { get; set; }
    [ProtoMember(16)] public TimeSpan Cooldown { get; set; }
    [ProtoMember(17)] public ProtoFeature Feature { get; set; }
    [ProtoMember(18)] public string? RarityId { get; set; }

    public enum SectionType
    {
        None = 0,
        Cash = 1,
        Coins = 2,
        LootPacks = 3,
    }

    public enum CostOneofCase
    {
        None = 0,
        Free = 1,
        InAppPurchase = 2,
        Currency = 3,
        DynamicCash = 4,
    }

    public LocalizedObjectReference Name => new() { Package = "StoreEntry", Key = id + "_name" };

    public LocalizedStringReference Description => new() { Package = "StoreEntry", Key = id + "_description" };

    /// <summary>The loot pack that the entry opens, when that is all it sells.</summary>
    public string? GetLootPack() => Grants is [{ GrantType: ProtoGrantItemType.LootPack } grant] ? grant.Id : null;
}
