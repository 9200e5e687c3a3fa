namespace Spirefold.Authoring.City;

/// <summary>Saved games that know a title by its number, from a time when there were fewer.</summary>
public sealed class OldTitleTests
{
    private readonly ProtoDatabase database = GameData.Read();

    [Theory]
    [InlineData(null, 10, "population_capital")]
    [InlineData("titles_35", 33, "population_star")]
    public void AnOldTitleKeepsItsRankAndIsPaidNothing(string? flag, int number, string title)
    {
        var old = Read(PlayedCity.Read(PlayedCity.OldCapital), patcher: null);
        old.PopulationMilestoneIndex.Value = number;
        if (flag is not null)
        {
            old.Flags[flag] = 1;
        }

        var blob = Read(old.SerializeAsLatestSupportedVersion(), BrindlePatcherSetup.Create(database));
        var titles = database.EnumerateDataByType<ProtoPopulationMilestones>().Single().Milestones!;

        Assert.True(blob.PopulationMilestoneIndex.Value >= Array.FindIndex(titles, t => t.LocId == title));
        Assert.Equal(old.Wallet.GetCurrency(Currencies.Cash).GetAmount(), blob.Wallet.GetCurrency(Currencies.Cash).GetAmount());

        // No promotion waits: the people who are there have earned this one, and not the next.
        var people = blob.Cities[Land.HomeCity].TileDict.Values.Where(static t => !t.IsUnderConstruction).Sum(static t => t.Population);
        Assert.True(blob.PopulationMilestoneIndex.Value == titles.Length - 1 || titles[blob.PopulationMilestoneIndex.Value + 1].Population > people);

        // Device and server read it again and again.
        var again = Read(blob.SerializeAsLatestSupportedVersion(), BrindlePatcherSetup.Create(database));
        Assert.Equal((blob.PopulationMilestoneIndex.Value, blob.ComputeChecksum()), (again.PopulationMilestoneIndex.Value, again.ComputeChecksum()));
    }

    /// <summary>A title that was reached by today's numbers stays, however many wait behind it.</summary>
    [Fact]
    public void ANewTitleIsLeftAlone()
    {
        var blob = Read(PlayedCity.Read(PlayedCity.OldCapital), patcher: null);
        blob.PopulationMilestoneIndex.Value = 8;
        PatcherPopulationTitles.Mark(blob);
        Assert.Equal(8, Read(blob.SerializeAsLatestSupportedVersion(), BrindlePatcherSetup.Create(database)).PopulationMilestoneIndex.Value);
    }

    private PlayerBlob Read(string save, IPatcher? patcher)
    {
        var blob = new PlayerBlob(database, patcher);
        blob.Deserialize(save, throwIfBadJson: true);
        return blob;
    }
}
