using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Moving trucks in the whole game, where its settings let them come.</summary>
public sealed class MovingTruckTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void ATapLetsPeopleOut_AndTheCityGrows()
    {
        ((ProtoDatabase)Game.ProtoDB!).Data[Settings.CarTaxisEnabled.Id] = new ProtoSetting(Settings.CarTaxisEnabled.Id, "1");
        CarViewModel? truck = null;
        Host.StepUntil(() => (truck = Engine.Scenes.FindComponents<CarViewModel>().Find(static c => c is { Model: Car { IsTaxi: true }, CanTap: true } && RoutingSystem.Instance.IsRoad(c.Transform.ToTileCoordinates()))) is not null);
        var place = truck!.Transform.Position;
        Game.GameboardCameraSystem.SetCameraFocus(new(place.X, place.Z));
        Host.Step();
        var before = Game.GameboardModel.Population.Value;

        Host.Player.Tap(truck.SceneObject);
        Assert.False(truck.CanTap);
        Host.StepUntil(static () => Engine.Scenes.FindComponents<CitizenViewModel>().Exists(static c => c is { Model: not null, Hero: null }));
        Host.StepUntil(static () => !Engine.Scenes.FindComponents<CitizenViewModel>().Exists(static c => c is { Model: not null, Hero: null }));
        Host.StepSeconds(0.5);
        Assert.InRange(Game.GameboardModel.Population.Value - before, 1, 15);
        Assert.Equal(Game.GameboardModel.Population.Value, BattlePassTaskHelper.CalculatePopulation(Game.LocalPlayerInfo.Blob));
    }
}
