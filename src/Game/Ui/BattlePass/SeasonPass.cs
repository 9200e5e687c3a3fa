namespace Spirefold;

/// <summary>The pass, which brings the second row of rewards. It costs money where that can be paid, and gems everywhere else.</summary>
internal static class SeasonPass
{
    private static readonly RecordName<ProtoStoreEntry> ForMoney = new(ProtoStoreEntry.BattlePass);
    private static readonly RecordName<ProtoStoreEntry> ForGems = new(ProtoStoreEntry.BattlePassForGems);

    public static bool IsOwned => BattlePassSeasonHelper.IsPremiumPurchased(LocalPlayerInfo.Instance.Blob);

    public static bool CanCostMoney => ModelRoot.Instance.ProtoDB.GetSetting(Settings.FfIap);

    public static bool IsForSale => !IsOwned && Entry is not null;

    /// <summary>What buys it here; null while the store is closed.</summary>
    public static ProtoStoreEntry? Entry => Find(ForMoney) ?? Find(ForGems);

    public static string Price => Entry is { } entry ? StorePanelEntryViewModel.PriceOf(entry, LocalPlayerInfo.Instance.Blob).Rendered : "";

    /// <summary>How much of it the player has.</summary>
    public static float ShareOfPrice => Entry is { } entry ? StorePanelEntryViewModel.ShareOf(StorePanelEntryViewModel.PriceOf(entry, LocalPlayerInfo.Instance.Blob)) : 0;

    private static ProtoStoreEntry? Find(string id) =>
        ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(id) is { } entry && StoreOffers.IsOpen(entry, ModelRoot.Instance.TimeContext.UtcNow) ? entry : null;
}
