using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.City;

/// <summary>Watches the streets of a city that nobody sees.</summary>
public sealed class TrafficTests
{
    /// <summary>What bodies may share before a player notices.</summary>
    private const float Touch = 0.01f;

    private static readonly IReadOnlyDictionary<string, Bounds> Bodies =
        Models.VehicleModels.All.ToDictionary(static m => m.Key, static m => m.Value().Bounds);

    [Theory]
    [InlineData(14)]
    [InlineData(38)]
    public void NoTwoCarsTouchAndNobodyIsStuck(int side)
    {
        using var city = LivingCity.OfBlocks(side);
        var lastMoves = new Dictionary<ICityAgent, (Vector3 Place, float Time)>();
        var seenCars = 0;
        for (var time = 0f; time < LongRuns.Choose(60, 3_600); time += 0.1f)
        {
            city.Run(0.1f);
            foreach (var agent in city.Sim.Agents)
            {
                agent.Sample(out var place, out _);
                if (!lastMoves.TryGetValue(agent, out var last) || last.Place != place)
                {
                    lastMoves[agent] = last = (place, time);
                }

                Assert.True(time - last.Time < 15 || !agent.UpdatePosition, $"{agent.PrefabPath} has stood at {place} since {last.Time}");
            }

            var cars = city.Sim.Agents.OfType<Car>().Select(BodyOf).Where(b => city.Roads.IsRoad(new Vector3(b.Center.X, 0, b.Center.Y).ToTileCoordinates())).ToArray();
            seenCars = Math.Max(seenCars, cars.Length);
            for (var i = 0; i < cars.Length; i++)
            {
                for (var j = 0; j < i; j++)
                {
                    Assert.True(Overlap(cars[i], cars[j]) < Touch, $"After {time} s {cars[i]} and {cars[j]} touch");
                }
            }
        }

        Assert.True(seenCars > 1);
    }

    [Fact]
    public void WhatTheEconomyPromisesIsEarnedInTheStreets()
    {
        using var city = LivingCity.OfBlocks(38);
        var promised = city.Systems.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin) / 6;
        var coins = city.Device.LocalBlob.Wallet.GetCurrency(Currencies.Coin);
        city.Run(40);
        var before = coins.GetAmount();

        city.Run(600);

        Assert.InRange(coins.GetAmount() - before, promised * 0.75, promised * 1.25);
        Assert.NotEmpty(city.Device.LocalBlob.Cities[Land.HomeCity].TapToCollect);
    }

    [Fact]
    public void AfterALongSleepTheCityGoesOnWhereItWas()
    {
        using var city = LivingCity.OfBlocks(14);
        city.Run(60);
        var coins = city.Device.LocalBlob.Wallet.GetCurrency(Currencies.Coin);
        var (before, cars) = (coins.GetAmount(), city.Sim.TotalCars);

        city.Device.Now += TimeSpan.FromDays(1);
        city.Sim.Update(86_400);
        city.Sim.CollectAccumulatedGold();

        Assert.InRange(coins.GetAmount() - before, 0, city.Systems.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin) / 60);
        Assert.InRange(city.Sim.TotalCars, cars - 3, cars + 3);
    }

    [Fact]
    public void WhatThePlayerTapsBeforeTheHoursAwayArePaidIsNotLost()
    {
        using var city = LivingCity.OfBlocks(14);
        var coins = city.Device.LocalBlob.Wallet.GetCurrency(Currencies.Coin);
        city.Run(20);
        var before = coins.GetAmount();
        city.Sim.SuspendTransactions();
        city.Sim.GrantCurrency(CollectCityCurrency.CollectReason.NORMAL, Currencies.Coin, 5);
        city.Sim.GrantCurrency(CollectCityCurrency.CollectReason.CAR_TAP, Currencies.Coin, 7);
        city.Sim.CollectAccumulatedGold();
        Assert.Equal(before, coins.GetAmount());

        city.Sim.ResumeTransactions();
        city.Sim.CollectAccumulatedGold();
        Assert.Equal(before + 7, coins.GetAmount());
    }

    private static Body BodyOf(Car car)
    {
        car.Sample(out var position, out var heading);
        var size = Bodies[car.PrefabPath!].Size;
        return new Body(new(position.X, position.Z), new(heading.X, heading.Z), size.X / 2, size.Z / 2);
    }

    /// <summary>How deep two bodies lie in each other; below 0 they are apart.</summary>
    private static float Overlap(Body a, Body b)
    {
        if (Vector2.DistanceSquared(a.Center, b.Center) > 1)
        {
            return -1;
        }

        return ((ReadOnlySpan<Vector2>)[a.Forward, a.Right, b.Forward, b.Right]).ToArray()
            .Min(axis => a.ReachAlong(axis) + b.ReachAlong(axis) - MathF.Abs(Vector2.Dot(a.Center - b.Center, axis)));
    }

    private readonly record struct Body(Vector2 Center, Vector2 Forward, float HalfWidth, float HalfLength)
    {
        public Vector2 Right => new(Forward.Y, -Forward.X);

        public float ReachAlong(Vector2 axis) => (MathF.Abs(Vector2.Dot(Forward, axis)) * HalfLength) + (MathF.Abs(Vector2.Dot(Right, axis)) * HalfWidth);
    }
}
