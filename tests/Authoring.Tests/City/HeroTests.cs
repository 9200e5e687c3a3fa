namespace Spirefold.Authoring.City;

public sealed class HeroTests
{
    [Fact]
    public void AHeroOffersWorkDoesItBringsTheRewardAndWandersOn()
    {
        using var city = LivingCity.OfBlocks(14);
        var blob = city.Device.LocalBlob;
        city.Run(40);
        var hero = city.Sim.Heroes.First(static h => h.IsReady);
        var action = blob.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(hero.ActiveActions[0])!;
        var reward = blob.Wallet.GetCurrency(action.LootCurrency1!);
        hero.Sample(out var waiting, out _);
        city.Run(10);
        hero.Sample(out var still, out _);
        Assert.Equal(waiting, still);

        Assert.True(city.Sim.ExecuteCitizenAction(hero, action));
        var before = reward.GetAmount();
        for (var seconds = 0; seconds < 60 && hero.VisualState == CitizenState.RUNNING; seconds++)
        {
            city.Run(1);
        }

        Assert.True(reward.GetAmount() >= before + ProtoCitizenAction.GetRewardAmount(blob.ProtoDB, blob, action.LootCurrency1!, action.LootAmount1));
        Assert.Empty(blob.CitizenActions);
        Assert.False(hero.IsReady);
    }
}
