using System.Numerics;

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

    /// <summary>Coins are no pay while the purse is full. Who offered them before that takes it back.</summary>
    [Fact]
    public void HeroesOfferOnlyWhatThePlayerHasRoomFor()
    {
        using var city = LivingCity.OfBlocks(14);
        var blob = city.Device.LocalBlob;
        city.Sim.PickAllCitizens = true;
        for (var seconds = 0; !IsOffered(); seconds += 3)
        {
            Assert.True(seconds < 600);
            city.Run(3);
        }

        var size = blob.Wallet.GetCurrency(Currencies.Coin).GetMaxAmount()!.Value;
        Assert.True(city.Device.Do(new CollectCityCurrency(Land.HomeCity, default, [new CurrencyPair { Id = Currencies.Coin, Amount = size }], city.Device.Now)));
        city.Run(60);
        Assert.False(IsOffered());

        bool IsOffered() => city.Sim.Heroes.SelectMany(static h => h.ActiveActions).Any(a => blob.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(a)!.LootCurrency1 == Currencies.Coin);
    }

    [Fact]
    public void AHeroWhoIsAskedForOffersWorkAtOnce()
    {
        using var city = LivingCity.OfBlocks(14);
        city.Run(1);
        var hero = city.Sim.Heroes.First(static h => !h.IsReady);
        Assert.True(city.Sim.SelectCitizenAction(hero.HeroIds[^1]));
        Assert.True(hero.IsReady);
        Assert.False(city.Sim.SelectCitizenAction("nobody"));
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
            // Two offer something in an hour.
            Assert.True(seconds < 600);
            city.Device.Now += TimeSpan.FromHours(1);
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

    /// <summary>Once a van went through a singing postwoman.</summary>
    [Fact]
    public void NobodyDrivesIntoAHeroAtWork()
    {
        using var city = LivingCity.OfBlocks(14);
        var database = city.Device.LocalBlob.ProtoDB;
        city.Run(20);
        var (passing, watched) = (0, 0);
        foreach (var hero in city.Sim.Heroes.Take(4).ToArray())
        {
            var works = hero.AllHeroActions.Select(a => database.GetDataByTypeAndId<ProtoCitizenAction>(a)!)
                .Where(a => city.Sim.FindPerformance(a) is { ArrivalOption: ArriveOptions.StaySidewalk });
            foreach (var work in works)
            {
                Assert.True(city.Sim.ExecuteCitizenAction(hero, work));
                for (var wait = 0; wait < 600 && hero.VisualState == CitizenState.RUNNING; wait++)
                {
                    city.Run(0.1f);
                    if (!hero.IsPerformingAction)
                    {
                        continue;
                    }

                    watched++;
                    hero.Sample(out var place, out _);
                    foreach (var car in city.Sim.Agents.OfType<Car>())
                    {
                        car.Sample(out var other, out _);
                        var distance = Vector3.Distance(place, other);
                        passing += distance < 1 ? 1 : 0;
                        Assert.True(distance > 0.2f, $"{car.Data.id} meets {hero.Record.id} at {place}");
                    }
                }
            }
        }

        Assert.True(watched > 0 && passing > 0);
    }
}
