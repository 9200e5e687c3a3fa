using static Spirefold.Authoring.Needs;

namespace Spirefold.Authoring;

/// <summary>
/// All names by which the game asks for content. The build fails when code uses one that the package lacks,
/// and tells how many of the others are still to be made.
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
