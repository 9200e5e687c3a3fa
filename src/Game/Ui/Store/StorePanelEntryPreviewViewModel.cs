using Plugins.Game.GrantHelpers;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One thing that an entry of the store brings, or a reward of another screen. Asked about, it says what it is.</summary>
public sealed class StorePanelEntryPreviewViewModel : ViewModelBase
{
    private StorePanelEntryPreviewData? preview;

    public enum GrantResultType
    {
        Unknown = 0,
        Currency = 1,
        Building = 2,
        Hero = 3,

        /// <summary>A crate with more in it.</summary>
        LootPack = 4,
    }

    /// <summary>Where the tooltip points to.</summary>
    [Authored] public Transform? tooltipPosition { get; set; }

    public GrantResultType Type
    {
        get
        {
            var type = TypeOf(preview?.Grant);
            if (type == GrantResultType.Unknown)
            {
                Log<StorePanelEntryPreviewViewModel>.Error("Unexpected grant type {0}", preview?.Grant.Source.GrantType);
            }

            return type;
        }
    }

    public string Id => preview?.Grant.Source.Id ?? "";

    public string Icon => preview?.Grant.Icon ?? "";

    public bool IconExists => Icon.Length > 0;

    public int Quantity => preview?.Grant.Quantity ?? 0;

    public string QuantityFormatted => $"{Quantity}x";

    public bool QuantityGreaterThan0 => Quantity > 0;

    public bool QuantityGreaterThan1 => Quantity > 1;

    public string? BuildingId => preview?.Grant.Source.Id;

    public string? BuildingPaletteId => null;

    public int BuildingSeed => -1;

    public ProtoRarity? Rarity => preview is null ? null : RarityOf(preview.Grant);

    public string? ColorHeaderGradientStart => Rarity?.Color?.HeaderGradientStart;

    public string? ColorHeaderGradientStop => Rarity?.Color?.HeaderGradientStop;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        preview = models is [StorePanelEntryPreviewData data, ..] ? data : null;
        NotifyAllPropertiesChanged();
    }

    public void ShowTooltip() =>
        preview?.StoreController.ShowPreviewTooltip(this, preview.Grant, (tooltipPosition ?? Transform).Position);

    /// <summary>A share of the purse is shown as the coins that it comes to.</summary>
    public static GrantResultType TypeOf(GrantPreviewDirect? grant) => grant?.Source.GrantType switch
    {
        ProtoGrantItemType.Currency or ProtoGrantItemType.CurrencyPercentWallet => GrantResultType.Currency,
        ProtoGrantItemType.Building or ProtoGrantItemType.BuildingOnBoard or ProtoGrantItemType.BuildingXp => GrantResultType.Building,
        ProtoGrantItemType.HeroCitizen => GrantResultType.Hero,
        ProtoGrantItemType.LootPack => GrantResultType.LootPack,
        _ => GrantResultType.Unknown,
    };

    /// <summary>What has none counts as common.</summary>
    internal static ProtoRarity? RarityOf(GrantPreviewDirect grant)
    {
        var database = ModelRoot.Instance.ProtoDB;
        return database.GetDataByTypeAndId<ProtoRarity>(grant.RarityId ?? "") ?? ProtoRarity.ByIndex(0, database);
    }
}
