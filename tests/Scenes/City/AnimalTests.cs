using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class AnimalTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void APlateOverTheParkCountsWhatAnAnimalBrings()
    {
        var (board, database) = (Game.GameboardModel, Game.ProtoDB);
        var place = new TileCoordinates(board.GetTilesById("BuildingPark_1")!.First());
        GameboardCameraSystem.Instance.SetCameraFocus(new(place.x, place.y));
        Host.StepSeconds(1);

        var (fox, critters, before) = (database.GetDataByTypeAndId<ProtoCritter>("critter_fox")!, board.CritterSystem.View!, board.Get(place)!.Xp);
        critters.ClearAllCritters();
        critters.SpawnWildernessCritter(fox, place);
        critters.OnZoopComplete((Animal)critters.GetWildernessCritter(fox.id)!);
        Host.StepSeconds(1);
        var plate = Engine.Scenes.FindComponents<FlyOffProgressBar>().Single().SceneObject;
        var needed = ProtoBuilding.Find(database, "BuildingPark_1")!.ConstructionData.UpgradeXp;
        Assert.StartsWith($"{before + fox.Xp}/{needed} ", plate.GetBelow<Label>()!.Text, StringComparison.Ordinal);
        Assert.Empty(ScreenCheck.FindMistakes(UIContext.Instance.FlyoffRoot!));
    }

    [Fact]
    public void AnAnimalWaitsUnderASignThatCountsItsTaps()
    {
        Host.FrameSeconds = 0.1;
        var system = Game.GameboardModel.CritterSystem;
        var critters = system.View!;
        critters.ClearAllCritters();
        var fox = Game.ProtoDB.GetDataByTypeAndId<ProtoCritter>("critter_fox")!;
        var land = Game.GameboardModel.Empty.First(t => TileCoordinates.AllNeighbors.All(step => system.IsEmptyTile(t + step)));
        GameboardCameraSystem.Instance.SetCameraFocus(new(land.x, land.y));
        critters.SpawnWildernessCritter(fox, land);
        var animal = critters.GetWildernessCritter(fox.id)!;
        var sign = GuitarPick.All.Single(p => p.Owner == animal.SceneObject);
        Host.StepSeconds(0.5);
        for (var left = fox.NumTaps; left > 1; left--)
        {
            Assert.Equal($"{left}", sign.Content!.GetBelow<Label>()!.Text);

            // It gives way under the finger, but not to other signs.
            var width = sign.Seat.High.X - sign.Seat.Low.X;
            Host.Player.Press(HeadlessInput.Find(sign.Content));
            Assert.Equal(width, sign.Seat.High.X - sign.Seat.Low.X, 0.1f);
            Host.Player.Lift();

            // It may have been taking a step.
            Host.StepSeconds(2.5);
            var place = animal.Transform.Position;
            Host.StepSeconds(10);
            Assert.Equal(place, animal.Transform.Position);
        }

        Host.Player.Tap(sign.Content!);
        Host.StepSeconds(2);
        Assert.NotSame(animal, critters.GetWildernessCritter(fox.id));
    }
}
