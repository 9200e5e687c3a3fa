/*
 * Checks that the arrow keys scroll a list under the pointer while the city stays put, and that D
 * still moves the city from there.
 */
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The arrow keys move lists and the city.</summary>
public sealed class ListKeyTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void ArrowsOverAListLeaveTheCityWhereItIs()
    {
        // Stores 18 buildings, nine levels of two kinds, to give the list something to scroll
        // through.
        Host.Run(static () => Gift.Give(static () =>
        {
            for (var level = 1; level < 10; level++)
            {
                Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry($"BuildingHomeBasic_{level}"));
                Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry($"BuildingShop_{level}"));
            }
        }));
        MergeController.ShowStorage();
        Host.StepSeconds(1);
        var (list, camera) = (UIContext.Instance.Storage!.GetBelow<ScrollView>()!, Game.GameboardCameraSystem);
        // No notches: the pointer goes over the list without scrolling it.
        Host.Player.Scroll(HeadlessInput.Find(list.SceneObject), notches: 0);
        var (focus, position) = (camera.FocusPoint.Value, list.NormalizedPosition);
        // The key has to follow the list's direction, or the position wouldn't change.
        Host.Player.Hold(list.Vertical ? Key.Down : Key.Right, 20);
        Assert.NotEqual(position, list.NormalizedPosition);
        Assert.Equal(focus, camera.FocusPoint.Value);
        Host.Player.Hold(Key.D, 20);
        Assert.NotEqual(focus, camera.FocusPoint.Value);
    }
}
