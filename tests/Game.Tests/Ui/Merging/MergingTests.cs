using System.Numerics;

namespace Spirefold.Tests.Ui;

public sealed class MergingTests
{
    [Theory]
    [InlineData(0, 1, null)]
    [InlineData(1.4f, 0.2f, MergeCompassViewModel.Direction.RIGHT)]
    [InlineData(-0.1f, 0.5f, MergeCompassViewModel.Direction.LEFT)]
    [InlineData(0.9f, 1.2f, MergeCompassViewModel.Direction.TOP)]
    [InlineData(0.5f, -3, MergeCompassViewModel.Direction.BOTTOM)]
    public void ACompassPointsToWhatIsBeyondTheScreen(float x, float y, MergeCompassViewModel.Direction? side) =>
        Assert.Equal(side, MergeCompassViewModel.FindSide(new Vector2(x, y)));

    [Theory]
    [InlineData(-80, 0)]
    [InlineData(37.5f, 4.6875f)]
    [InlineData(75, 75)]
    [InlineData(151, 151)]
    public void AStoredBuildingLeavesTheTrayReluctantly(float finger, float building) =>
        Assert.Equal(building, BuildingStorageDraggableAssetViewModel.Rise(finger));

    [Fact]
    public void TheSoundsOfAFamilyEndAtTheFirstThatIsMissing()
    {
        var database = new ProtoDatabase();
        foreach (var id in new[] { "Chime0", "Chime01", "Chime2", "Chime4" })
        {
            database.Data.Add(id, new ProtoSound { id = id });
        }

        Assert.Equal(["Chime0", "Chime01", "Chime2"], MergeSounds.GetSounds(database, "Chime").Select(static s => s.id));
    }
}
