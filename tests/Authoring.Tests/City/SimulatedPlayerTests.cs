using Quarn.Core.QLogger;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>Holds the pace of docs/economy.md against a player who plays it.</summary>
public sealed class SimulatedPlayerTests : IDisposable
{
    private readonly Config logging = Config.Current;

    /// <summary>What is reached, by which minute at the soonest and at the latest.</summary>
    private static readonly (string What, double Soonest, double Latest)[] FirstHour =
    [
        ("first merge", 0, 1), ("FTUEInitial4", 1, 3), ("project 1", 1, 4), ("parcels 2", 2, 6), ("BuildingHomeBasic_4", 6, 15), ("BuildingHomeBasic_5", 12, 35),
        ("season_harbour_tier_01", 12, 30), ("project 2", 10, 40),
    ];

    private static readonly (string What, double Soonest, double Latest)[] Month =
    [
        ("BuildingHomeBasic_6", 0.01, 0.2), ("BuildingHomeBasic_8", 0.1, 1.5), ("BuildingHomeBasic_10", 1, 8), ("advisors 5", 0.8, 3),
        ("season_harbour_tier_20", 4, 12), ("season_harbour_tier_30", 14, 20), ("project 40", 4, 8), ("parcels 20", 7, 12),
    ];

    public SimulatedPlayerTests() => Config.Current = new Config(Array.Empty<Config.LogConfig>());

    public void Dispose() => Config.Current = logging;

    [Fact]
    public void APlayedMonthKeepsItsPace()
    {
        var player = new SimulatedPlayer(GameData.Read());
        player.PlayUntil(LongRuns.Choose(TimeSpan.FromHours(1), TimeSpan.FromDays(28)));

        Assert.All(FirstHour, m => Assert.InRange(player.Diary.Entries[m.What].After.TotalMinutes, m.Soonest, m.Latest));
        if (LongRuns.AreFull)
        {
            Assert.All(Month, m => Assert.InRange(player.Diary.Entries[m.What].After.TotalDays, m.Soonest, m.Latest));

            // Few sessions bring nothing new, whatever the player's luck; few end with a full purse, and everybody has plans for the next month.
            var sessions = player.Diary.Sessions;
            Assert.InRange(sessions.Count(static s => s.News.Count == 0), 0, sessions.Count / 4);
            Assert.InRange(sessions.Count(static s => s.CoinsLeft > 0.9 * s.Purse), 0, sessions.Count / 10);
            Assert.All(Projects.Schedules, s => Assert.InRange(player.Blob.ProjectScheduleProgress[s.id], 15, Projects.All.OfType<ProtoProject>().Count(p => p.ProjectScheduleId == s.id) - 1));
        }
    }

    [Fact]
    public void SavedCitiesFitTheGameDataOfToday()
    {
        var database = GameData.Read();
        foreach (var name in PlayedCity.Names)
        {
            var blob = new PlayerBlob(database, null);
            PlayedCity.LoadInto(blob, name);
            Assert.All(blob.Cities[Land.HomeCity].TileDict.Values, t => Assert.NotNull(database.GetDataByTypeAndId<ProtoBuilding>(t.Id!)));
        }
    }
}
