using static Spirefold.Authoring.Needs;

namespace Spirefold.Authoring;

/// <summary>Sounds, pictures, templates and hints that records name.</summary>
internal static class NamesInRecords
{
    public static IEnumerable<Need> For(ProtoDatabase records) =>
    [
        .. Of(records, SoundsOf, static name => Record<ProtoSound>("sound", name)),
        .. Of(records, SpritesOf, static name => Asset("sprite", name)),
        .. Of(records, TemplatesOf, static name => Asset("template", name)),
        .. Of(records, HintsOf, Screen),
    ];

    private static IEnumerable<Need> Of(ProtoDatabase records, Func<ProtoData, IEnumerable<string?>> names, Func<string, Need> make) =>
        records.EnumerateDataByType<ProtoData>().SelectMany(names).OfType<string>().Distinct().Select(make);

    private static IEnumerable<string?> SoundsOf(ProtoData record) => record switch
    {
        ProtoBuilding building => [building.TapSound, building.ConstructionData.UpgradeSound],
        ProtoCar car => [car.TapSound],
        ProtoCitizen citizen => [citizen.TapSound],
        ProtoCritter critter => [critter.SpawnSfx, .. critter.TapSfx ?? []],
        _ => [],
    };

    private static IEnumerable<string?> SpritesOf(ProtoData record) => record switch
    {
        ProtoCurrency money => [money.Icon, money.Icon2, money.FontSprite],
        ProtoCityItem item => [item.Icon, item.Icon2, item.FontSprite],
        ProtoCar car => [car.DepartIcon, car.ArriveIcon],
        ProtoAdvisor advisor => [advisor.UIVisual, advisor.HUDCardVisual, advisor.UnlockVisual],
        ProtoBattlePassTask task => [task.icon],
        ProtoLootPack pack => [pack.Icon],
        ProtoLootPackCategory category => [category.Icon],
        ProtoMinigame game => [game.Icon, game.Banner],
        ProtoPopulationMilestones milestones => milestones.Milestones!.Select(static m => m.Icon),
        ProtoStoreEntry entry => [entry.Icon],
        _ => [],
    };

    private static IEnumerable<string?> TemplatesOf(ProtoData record) => record switch
    {
        ProtoCurrency money => [money.BlipPrefab, money.HUDBlipPrefab],
        ProtoCityItem item => [item.BlipPrefab, item.HUDBlipPrefab],
        ProtoMinigame game => [game.PrefabPath],
        _ => [],
    };

    private static IEnumerable<string?> HintsOf(ProtoData record) =>
        record is ProtoFTUE lesson ? (lesson.actions ?? []).SelectMany(static a => a.args ?? []).Where(static a => a.StartsWith("Hint", StringComparison.Ordinal)) : [];
}
