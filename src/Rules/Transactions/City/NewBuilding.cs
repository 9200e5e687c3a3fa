namespace TransactionSystem;

/// <summary>What goes with a building that comes to stand on a board.</summary>
internal static class NewBuilding
{
    private const string PremiumFlag = "premiums_first";

    /// <summary>Clears the way for a finished building: no hero is busy on its tile any more, and its first people move in.</summary>
    public static void Prepare(IProtoDatabase database, PlayerBlob blob, int index, TileData tile)
    {
        tile.Merged = tile.Bonus = tile.Discovered = false;
        tile.ConstructionTime = default;
        blob.CitizenActions.RemoveAll(a => a.Tile == index);
        if (database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "")?.IsPremium() == true && blob.Flags.GetValueOrDefault(PremiumFlag) == 0)
        {
            blob.Flags[PremiumFlag] = 1;
        }

        MoveIn(database, tile);
    }

    /// <summary>A home is never empty.</summary>
    public static void MoveIn(IProtoDatabase database, TileData tile)
    {
        if (tile.Population == 0 && database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "") is { ZoneData.Type: ZoneType.HOME } home)
        {
            tile.Population = database.GetSetting(home.IsPremium() ? Settings.StartingPopulationHomePremium : Settings.StartingPopulationHomeStandard);
        }
    }

    /// <summary>Puts the tile at the origin, and tiles that refer to it on the rest of the footprint.</summary>
    public static void Place(CityData city, int origin, TileData tile, Footprint footprint, int referenceSeed)
    {
        foreach (var (index, reference) in footprint.TilesFrom(origin))
        {
            city.TileDict[index] = reference == TileReference.O ? tile : new TileData(tile.Id!, reference, referenceSeed);
        }
    }

    /// <summary>Quests and battle-pass tasks go on.</summary>
    public static void Report(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, IEnumerable<TileData> tiles)
    {
        ProtoQuest? quest = null;
        QuestHelper.CityScore(blob, database, ref quest, now);
        foreach (var tile in tiles)
        {
            QuestHelper.BuildAnyExcept(blob, database, tile, ref quest, now);
            QuestHelper.Build(blob, database, tile, ref quest, now);
        }

        BattlePassTaskHelper.GainCityScore(database, blob, now);
        BattlePassTaskHelper.GainPopulation(database, blob, now);
    }
}
