using Spirefold.Authoring.Screens;

namespace Spirefold.Authoring;

/// <summary>Asks whether the game finds in the package all that it looks for.</summary>
internal static class ContentCheck
{
    public static IReadOnlyList<string> FindMistakes(PackageContents package) =>
    [
        .. GameNames.For(package.Records).Where(need => !need.IsMet(package)).Select(static need => $"The game asks for the {need.Kind} {need.Name}, which the package lacks.").Distinct(),
        .. References.FindBroken(package.Records),
        .. FindMissingLooks(package),
        .. FindIdleBuildings(package),
        .. FindLostBuildings(package.Records),
        .. FindEndlessDrops(),
        .. LessonCheck.FindMistakes(package),
        .. ScreenList.FindMissingTexts(package),
    ];

    private static IEnumerable<string> FindMissingLooks(PackageContents package) =>
        from record in package.Records.EnumerateDataByType<ProtoData>()
        from look in record switch
        {
            ProtoBuilding building => [building.ConstructionData.BuildingAssetPath, building.RoutingData?.InteractionPrefab],
            ProtoCar car => [car.Prefab, car.RouteCurvesPath],
            ProtoCitizen citizen => [citizen.Prefab, citizen.RouteCurvesPath],
            ProtoCritter critter => [critter.Prefab],
            ProtoColorPalette palette => [palette.PaletteAssetPath],
            _ => (string?[])[],
        }
        where look is not null && !package.HasAsset(look)
        select $"{record.id} asks for {look}, which no bundle has.";

    private static IEnumerable<string> FindIdleBuildings(PackageContents package) =>
        from building in package.Records.EnumerateDataByType<ProtoBuilding>()
        let look = building.ConstructionData.BuildingAssetPath
        where building.ZoneData?.Type is not (ZoneType.EMPTY or ZoneType.ROAD or ZoneType.HOLE) && package.HasAsset(look ?? "") && !package.HasBuilding(look!)
        select $"{building.id} can't be played with: a template of {look} lacks parts that {nameof(PackageContents.HasBuilding)} names.";

    /// <summary>An author who adds a family to the list of buildings may forget to let players have it.</summary>
    private static IEnumerable<string> FindLostBuildings(ProtoDatabase records)
    {
        var all = records.EnumerateDataByType<ProtoData>().ToArray();
        HashSet<string?> found =
        [
            AcknowledgeContest.WinnersBuilding,
            .. all.SelectMany(References.GrantsOf).Select(static g => g.Id),
            .. all.OfType<ProtoCity>().SelectMany(static c => c.StartingBuildings!).Select(static b => b.BuildingId),
        ];
        return from building in all.OfType<ProtoBuilding>()
               where building.ZoneData?.Type is not (ZoneType.EMPTY or ZoneType.ROAD or ZoneType.HOLE) && building.ConstructionData.UpgradeFrom is null
                   && !found.Contains(building.id) && !all.OfType<ProtoNpcCity>().Any(c => c.Blob!.Contains($"\"{building.id}\"", StringComparison.Ordinal))
               select $"{building.id} is in nobody's city: let {nameof(Loot)} or {nameof(Projects)} give it.";
    }

    private static IEnumerable<string> FindEndlessDrops() =>
        from board in DropBoards.All.Keys
        let endless = DropBoards.Sweep(board).Where(static drop => drop.Stuck).ToArray()
        where endless.Length > 0
        select $"{board}: {endless.Length} balls never land, the first one released at {endless[0].Angle} with seed {endless[0].Seed}.";
}
