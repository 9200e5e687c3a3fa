using static Spirefold.Authoring.Needs;

namespace Spirefold.Authoring;

/// <summary>
/// All names by which the game asks for content. Those that code declares as such are found by themselves; what it says or puts together as
/// a plain text is listed here.
/// </summary>
internal static class GameNames
{
    public static IEnumerable<Need> For(ProtoDatabase records) =>
    [
        .. DeclaredNames.All,
        .. RecordNames.All,
        .. RecordNames.Buildings.Select(static n => Record<ProtoBuilding>("building", n)),
        .. RecordNames.Screens.Select(Screen),
        .. SoundNames.All.Select(static n => Record<ProtoSound>("sound", n)),
        .. AssetNames.Templates.Select(static n => Asset("template", n)),
        .. AssetNames.Sprites.Select(static n => Asset("sprite", n)),
        .. AssetNames.Movements.Select(Movement),
        .. TextNames.All.SelectMany(static bundle => bundle.Value.Select(key => Text(bundle.Key, key))),
        .. TextNames.Anywhere.Select(static key => Text(null, key)),
        .. TextNames.OfRecords(records),
        .. NamesInRecords.For(records),
    ];
}
