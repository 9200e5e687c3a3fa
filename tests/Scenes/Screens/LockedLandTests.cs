using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class LockedLandTests
{
    [Fact]
    public void ABuildingOnLandThatCanBeHadLeadsToItsSign()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);

        // With the next point of the city's score it is announced that the land can be had.
        var place = Samples.HomeOnLockedLand;
        ModelRoot.Instance.LandSubdivisionSystem.GetSubdivision(place)!.UnlockAmount = 1;
        host.Run(static () => Gift.Give(static () => LocalPlayerInfo.Instance.Blob.ExtraCityScore.Value++));
        PlayedGame.CloseAll(() => host.StepSeconds(4));
        LockedBuildingDialogController.Show(place);
        host.StepSeconds(1);
        var button = PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<BasicButton>().Find(static b => b.SceneObject.GetBelow<Label>()?.Text == "Show me");
        host.Player.Tap(button!.SceneObject);
        host.StepSeconds(2);

        Assert.Null(PlayedGame.Top);
        var game = ModelRoot.Instance;
        var sign = game.LandSubdivisionSystem.GetSubdivision(place)!.SignCoordinate!.ToTileCoordinates();
        var looked = game.GameboardCameraSystem.FocusPoint.Value;
        Assert.InRange(Math.Abs(looked.X - sign.x) + Math.Abs(looked.Y - sign.y), 0, 3);
    }

    [Fact]
    public void WhoHasNoLotForABuildingIsLedToLandThatWaits()
    {
        const string Castle = "BuildingCastle";
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var (board, stored) = (GameboardModel.Instance, LocalPlayerInfo.Instance.Blob.BuildingStorage);
        board.Land.GetActiveSignSubdivisions().Last().UnlockAmount = 1;
        var sign = board.Land.FindOffer()!.Value;
        host.Run(() => Gift.Give(() =>
        {
            foreach (var tile in board.Empty.Where(board.Land.IsUnlocked).ToArray())
            {
                board.City.Value!.TileDict[tile.index] = new TileData("BuildingHomeBasic_1", tile.index);
            }

            stored.AddEntry(new BuildingStorageEntry(Castle));

            // A new score shows that the land can be had.
            LocalPlayerInfo.Instance.Blob.ExtraCityScore.Value++;
        }));
        PlayedGame.CloseAll(() => host.StepSeconds(1));

        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(2);
        host.Player.Tap(GuitarPick.All.SelectMany(static p => p.SceneObject.GetAllBelow<BasicButton>()).First(static b => b.SceneObject.Name == "Land").SceneObject);
        host.StepSeconds(2);
        Assert.Null(PlayedGame.Top);
        Assert.Equal(1, stored.GetEntryCountForBuilding(Castle));

        host.Player.Tap(Eyes.FindPin(sign));
        host.StepSeconds(2);
        Assert.True(board.Land.IsUnlocked(sign));
    }
}
