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
    public void AnAnimalKeepsItsSignUntilItRunsHome()
    {
        var critters = Game.GameboardModel.CritterSystem.View!;
        critters.ClearAllCritters();
        var fox = Game.ProtoDB.GetDataByTypeAndId<ProtoCritter>("critter_fox")!;
        critters.SpawnWildernessCritter(fox, Game.GameboardModel.Empty.First());
        var animal = (Animal)critters.GetWildernessCritter(fox.id)!;
        for (var tap = 1; tap <= fox.NumTaps; tap++)
        {
            Assert.Contains(GuitarPick.All, p => p.Owner == animal.SceneObject);
            animal.OnPointerClick(new PointerEvent());
            Host.StepSeconds(0.3);
        }

        Assert.DoesNotContain(GuitarPick.All, p => p.Owner == animal.SceneObject);
        Host.StepUntil(() => critters.GetWildernessCritter(fox.id) is null);
    }
}
