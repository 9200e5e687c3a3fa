using System.Globalization;
using System.Numerics;
using Plugins.Game.GrantHelpers;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says what a reward is: its name, its level and how rare it is.</summary>
public sealed class StorePanelEntryPreviewTooltipViewModel : ViewModelBase
{
    private static readonly TextName BuildingLevel = new("Building", "BuildingLevel");

    private GrantPreviewDirect? preview;
    private ProtoRarity? rarity;

    /// <summary>Of money also how much.</summary>
    public new string Name => StorePanelEntryPreviewViewModel.TypeOf(preview) == StorePanelEntryPreviewViewModel.GrantResultType.Currency
        ? GameHelper.NameOf(preview!.Name, preview.Quantity)
        : GameHelper.NameOf(preview?.Name);

    /// <summary>Empty for what has no levels.</summary>
    public string Level => Building is { HasLevels: true } building
        ? GameHelper.T(BuildingLevel, (building.Level(ModelRoot.Instance.ProtoDB) + 1).ToString(CultureInfo.InvariantCulture))
        : "";

    /// <summary>What a building adds to it.</summary>
    public int CityScore => Building?.CityScore ?? 0;

    public bool AddsCityScore => CityScore > 0;

    public string Rarity => rarity is null ? "" : GameHelper.T(rarity.Name.Package, rarity.Name.Key);

    /// <summary>Money has neither a level nor a rarity.</summary>
    public bool HasDetails => Level.Length + Rarity.Length > 0;

    public Color Color => Color.TryParse(rarity?.Color?.Font, out var color) ? color : Color.White;

    private ProtoBuilding? Building =>
        preview?.Source is { GrantType: ProtoGrantItemType.Building, Id: { } id } ? ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(id) : null;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        preview = models is [GrantPreviewDirect grant, ..] ? grant : null;
        rarity = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoRarity>(preview?.RarityId ?? "");
        if (models is [_, Vector3 place, ..])
        {
            Transform.Position = place;
        }

        NotifyAllPropertiesChanged();
    }
}
