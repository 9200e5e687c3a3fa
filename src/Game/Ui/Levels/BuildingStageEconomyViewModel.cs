namespace Spirefold;

/// <summary>Up to three signs for what a building earns: first what it does for others, then what visitors and vehicles bring.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BuildingStageEconomyViewModel : ViewModelBase
{
    private static readonly string[] CurrencyIdOrder = ["Coin", "EPPink", "EPGreen", "EPYellow", "EPWhite", "EPViolet"];
    private static readonly string[] CityItemIdOrder = ["EPRandom", "CarSend", "CarVisit"];

    private string[] icons = [];

    public int IconCount => Math.Min(icons.Length, 3);

    public string Icon1 => icons.ElementAtOrDefault(0) ?? "";

    public string Icon2 => icons.ElementAtOrDefault(1) ?? "";

    public string Icon3 => icons.ElementAtOrDefault(2) ?? "";

    /// <param name="parent">The part of the interface that it belongs to.</param>
    /// <param name="models">The building's id.</param>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out string? buildingId))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        icons = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(buildingId) is { } building ? [.. FindIcons(building).Distinct()] : [];
        NotifyAllPropertiesChanged();
    }

    private static IEnumerable<string> FindIcons(ProtoBuilding building) =>
    [
        .. IconsOfEffect(building.AreaOfEffect),
        .. building.OutingData.OutingTarget ? IconsOf(building.OutingData.LootDrops) : [],
        .. IconsOf(building.RoutingData?.LootDepart),
        .. IconsOf(building.RoutingData?.LootArrive),
        .. IconsOf(building.RoutingData?.LootReturn),
    ];

    private static IEnumerable<string> IconsOfEffect(ProtoAreaOfEffect? effect) =>
        effect is { Items: { } items, ItemIcons: { } signs } && items.Length == signs.Length
            ? from id in CurrencyIdOrder.Concat(CityItemIdOrder)
              from sign in items.Zip(signs).Where(i => i.First == id).Select(static i => i.Second)
              where !string.IsNullOrEmpty(sign)
              select sign
            : [];

    private static IEnumerable<string> IconsOf(ProtoCityLootDrop[]? drops) =>
        from id in CurrencyIdOrder
        where drops?.Any(d => d.ItemId == id) == true
        let icon = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.Icon
        where !string.IsNullOrEmpty(icon)
        select icon;
}
