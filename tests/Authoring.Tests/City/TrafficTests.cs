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
                    // An hour has millions of pairs: only one that touches is written down.
                    if (Overlap(cars[i], cars[j]) >= Touch)
                    {
                        Assert.Fail($"After {time} s {cars[i]} and {cars[j]} touch");
                    }
                }
            }
        }

        Assert.True(seenCars > 1);
    }

    [Fact]
    public void NobodyComesHomeWhileAVisitorDrivesOut()
    {
        using var city = LivingCity.OfBlocks(14);
        var (street, garage) = (new Vector3(1.5f, 0, 0.5f), new Vector3(1.5f, 0, 1.5f));

        // So long both would be on the road in front of the gate.
        for (var seconds = 0.01f; seconds < 0.3f; seconds += 0.01f)
        {
            var traffic = new TrafficSystem(city.Roads);
            Assert.True(LetsGo(traffic, garage, street));
            traffic.Update(seconds);
            Assert.False(LetsGo(traffic, street, garage), $"They meet for {seconds} s");
        }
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

    private static bool LetsGo(TrafficSystem traffic, Vector3 from, Vector3 to)
    {
        var driver = new Driver(from, to);
        traffic.Add(TrafficPriority.LOW, ttl: 1, driver, length: 0.3f, radius: 0.085f);
        traffic.Update(0);
        return driver.IsOut;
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

    /// <summary>Goes straight from one place to another, in a second.</summary>
    private sealed class Driver(Vector3 from, Vector3 to) : ITrafficEntity
    {
        private float time;

        public HashSet<int> TileMask { get; } = [from.ToTileCoordinates().index, to.ToTileCoordinates().index];

        public bool Done => time >= 1;

        public bool IsOut { get; private set; }

        public bool ShouldDelaySpawn() => false;

        public bool ShouldCull() => false;

        public void Spawn() => IsOut = true;

        public void Cull() => throw new NotSupportedException();

        public void Collide(float time, TrafficCapsuleChain other, bool isColliding) => throw new NotSupportedException();

        public void Reset() => time = 0;

        public void Update(float dt) => time += dt;

        public void Sample(out Vector3 position, out Vector3 heading) => (position, heading) = (Vector3.Lerp(from, to, time), to - from);
    }
}
