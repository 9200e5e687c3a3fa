namespace Spirefold.Authoring.City;

/// <summary>Saved games that know one of thirteen titles by its number.</summary>
public sealed class OldTitleTests
{
    private readonly ProtoDatabase database = GameData.Read();

    [Fact]
    public void AnOldCapitalKeepsItsRankAndIsPaidNothing()
    {
        var old = Read(PlayedCity.Read(PlayedCity.OldCapital), patcher: null);
        var blob = Read(PlayedCity.Read(PlayedCity.OldCapital), BrindlePatcherSetup.Create(database));
        var titles = database.EnumerateDataByType<ProtoPopulationMilestones>().Single().Milestones!;

        Assert.Equal(10, old.PopulationMilestoneIndex.Value);
        Assert.True(blob.PopulationMilestoneIndex.Value >= Array.FindIndex(titles, static t => t.LocId == "population_capital"));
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
