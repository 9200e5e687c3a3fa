using System.Numerics;
using Spirefold.Engine;
using TransactionSystem.Hooks;

namespace Spirefold.Scenes;

/// <summary>Moving trucks in the whole game, where its settings let them come.</summary>
public sealed class MovingTruckTests() : TownTests(PlayedCity.Day4)
{
    private static CarViewModel? Truck => Engine.Scenes.FindComponents<CarViewModel>()
        .Find(static c => c is { Model: Car { IsTaxi: true }, CanTap: true } && RoutingSystem.Instance.IsRoad(c.Transform.ToTileCoordinates()) && !ClearView.IsHidden(c.Transform.Position));

    private static bool IsAnybodyOnTheWay => Engine.Scenes.FindComponents<CitizenViewModel>().Exists(static c => c is { Model: not null, Hero: null });

    [Fact]
    public void WhoeverGetsOutMovesIn_AlsoWhenManyArriveTogether()
    {
        ((ProtoDatabase)Game.ProtoDB!).Data[Settings.CarTaxisEnabled.Id] = new ProtoSetting(Settings.CarTaxisEnabled.Id, "1");
        var arrivals = new Arrivals();
        Game.TransactionProcessor.RegisterProcessHook(arrivals);
        var before = Game.GameboardModel.Population.Value;
        var place = TapTruck();
        for (var i = 0; i < 5; i++)
        {
            Game.CitySim.SpawnPopulation(15, place);
        }

        // So slow that several arrive in one frame.
        Host.FrameSeconds = 0.5;
        Host.StepUntil(static () => IsAnybodyOnTheWay);
        Host.StepUntil(static () => !IsAnybodyOnTheWay);
        Host.StepSeconds(1);
        Assert.True(arrivals.People > 5 * 15);
        Assert.Equal(before + arrivals.People, BattlePassTaskHelper.CalculatePopulation(Game.LocalPlayerInfo.Blob));
        Assert.Equal(before + arrivals.People, Game.GameboardModel.Population.Value);
    }

    /// <summary>Returns where it was. One that drives behind a house meanwhile doesn't take the tap, and the next one is tried.</summary>
    private Vector3 TapTruck()
    {
        for (var tries = 0; tries < 5; tries++)
        {
            Host.StepUntil(static () => Truck is not null);
            var truck = Truck!;
            var place = truck.Transform.Position;
            Game.GameboardCameraSystem.SetCameraFocus(new(place.X, place.Z));
            Host.Step();
            Host.Player.Tap(truck.SceneObject);
            if (!truck.CanTap)
            {
                return place;
            }

            PlayedGame.CloseAll(() => Host.StepSeconds(1));
        }

        throw new InvalidOperationException("No truck takes a tap.");
    }

    private sealed class Arrivals : ITransactionProcessorHook
    {
        public int People { get; private set; }

        public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction)
        {
            People += transaction is EmitPopulation { Amount: var people } ? people : 0;
            return Task.CompletedTask;
        }

        public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result) => Task.CompletedTask;

        public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;
    }
}
