using Quarn.Core.ProtoBuf;
using Spirefold.Authoring.Screens;

namespace Spirefold.Authoring;

/// <summary>All records of the game. Their order matters where the game takes the first that fits.</summary>
internal static class GameData
{
    public static ProtoDatabase Build()
    {
        var database = new ProtoDatabase();
        IEnumerable<ProtoData> records =
        [
            .. DeclaredNames.Settings.Where(static s => s.AuthoredValue is not null).Select(static s => new ProtoSetting(s.Id, s.AuthoredValue)),
            new ProtoSetting(Settings.NpcCityVisit.Id, Neighbours.Elvary),
            new ProtoSetting(Settings.PerformanceTiersClassificationRules.Id, PerformanceRules.Classification),
            new ProtoSetting(Settings.PerformanceTiersOverrideRules.Id, PerformanceRules.Tiers),
            .. Currencies.All,
            .. Rarities.All,
            .. Buildings.All,
            .. Land.All,
            .. Growth.All,
            .. Traffic.All,
            .. Heroes.All,
            .. Critters.All,
            .. Loot.All,
            .. Store.All,
            .. Projects.All,
            .. Quests.All,
            .. BattlePass.All,
            .. Minigames.All,
            .. SoundRecords.All,
            .. Lessons.All,
            .. ScreenList.Records,
        ];
        foreach (var record in records)
        {
            database.Data.Add(record.id, record);
        }

        // They are saved with the records that they are made of.
        foreach (var town in Neighbours.Make(database).ToArray())
        {
            database.Data.Add(town.id, town);
        }

        return database;
    }

    /// <summary>As the game reads it.</summary>
    public static ProtoDatabase Read()
    {
        var database = new ProtoDatabase();
        return database.LoadStream(new MemoryStream(Write())) ? database : throw new InvalidDataException("The game data can't be read.");
    }

    public static byte[] Write()
    {
        var file = new MemoryStream();
        new GeneratedSerializer().Serialize(file, Build());
        return file.ToArray();
    }
}
