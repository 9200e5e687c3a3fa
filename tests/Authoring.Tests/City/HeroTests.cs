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

    /// <summary>Also when another one is sent meanwhile, or the game ends on the way.</summary>
    [Fact]
    public void EveryHeroWhoIsSentIsPaid()
    {
        using var city = LivingCity.OfBlocks(14);
        var blob = city.Device.LocalBlob;
        city.Sim.PickAllCitizens = true;
        var (sent, paid) = (new List<int>(), new List<int>());
        blob.CitizenActions.CollectionModified += (_, change) =>
        {
            if (change.Modification == ListModification.Remove)
            {
                paid.Add(change.SingleItem.ActionNumber);
            }
        };
        for (var seconds = 0; sent.Count < 4; seconds += 3)
        {
            Assert.True(seconds < 600);
            city.Run(3);
            if (city.Sim.Heroes.FirstOrDefault(static h => h.IsReady) is { } hero)
            {
                var action = blob.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(hero.ActiveActions[0])!;
                Assert.True(city.Sim.ExecuteCitizenAction(hero, action));
                sent.Add(blob.CitizenActions.Single().ActionNumber);
            }
        }

        city.Sim.Reset();
        city.Run(1);
        Assert.Equal(sent, paid);
    }
}
