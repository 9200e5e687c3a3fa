using System.Globalization;
using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>A row in the list of a crate's chances: a thing, or a number of cards.</summary>
public sealed class LootPackDropRateEntryViewModel : ViewModelBase
{
    private static readonly TextName BuildingWithLevel = new("Building", "BuildingWithLevelUncolored");

    public GrantPreviewDirect? GrantPreview { get; private set; }

    public (double Chance, int Quantity) DropCount { get; private set; }

    /// <summary>From 0.</summary>
    public int Index { get; private set; }

    public int Quantity => GrantPreview?.Quantity ?? DropCount.Quantity;

    /// <summary>Whole percents; what is less likely than one has a decimal, or it would read as never.</summary>
    public string ChanceFormatted
    {
        get
        {
            var chance = GrantPreview?.Chance ?? DropCount.Chance;
            return string.Format(CultureInfo.InvariantCulture, chance is > 0 and < 1 ? "{0:0.0}%" : "{0,2:#0}%", chance);
        }
    }

    public string Title
    {
        get
        {
            var database = ModelRoot.Instance.ProtoDB;
            var (text, rarity) = GrantPreview is null
                ? ($"{Quantity} draws: {ChanceFormatted}", ProtoRarity.ByIndex(Index, database))
                : (Quantity < 2 ? $"{LocTitle(GrantPreview)}: {ChanceFormatted}" : $"{Quantity}x {LocTitle(GrantPreview)}: {ChanceFormatted}", StorePanelEntryPreviewViewModel.RarityOf(GrantPreview));
            return $"<color={rarity?.Color?.Font}>{text}</color>";
        }
    }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        GrantPreview = models is [GrantPreviewDirect preview, ..] ? preview : null;
        DropCount = models is [(double chance, int quantity), ..] ? (chance, quantity) : default;
        Index = models is [_, int number, ..] ? number - 1 : 0;
        NotifyAllPropertiesChanged();
    }

    /// <summary>The name of a thing, a building with its level.</summary>
    internal static string LocTitle(GrantPreviewDirect preview)
    {
        var database = ModelRoot.Instance.ProtoDB;
        return preview is { Source: { GrantType: ProtoGrantItemType.Building, Id: { } id }, Name: { Package: { } package, Key: { } key } } && database.GetDataByTypeAndId<ProtoBuilding>(id) is { HasLevels: true } building
            ? GameHelper.T(BuildingWithLevel, GameHelper.TK(package, key), (building.Level(database) + 1).ToString(CultureInfo.InvariantCulture))
            : GameHelper.NameOf(preview.Name);
    }
}
