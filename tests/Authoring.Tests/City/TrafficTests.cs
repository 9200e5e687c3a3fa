namespace Spirefold.Authoring;

public sealed class TrafficTests
{
    [Fact]
    public void CarsDriveInACityThatNobodySees()
    {
        using var city = LivingCity.OfNeighbour();

        city.Run(120);

        Assert.True(city.Sim.TotalCars > 0);
    }
}
