using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Moves, merges, swaps and stores buildings with the mouse, in the whole game.</summary>
public sealed class MergeTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public MergeTests() => PlayedGame.Begin(() => host.Step());

    private static ModelRoot Game => ModelRoot.Instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void TwoHouses_BecomeABetterOne()
    {
        var board = Game.GameboardModel;
        var houses = board.Buildings.Where(static i => Game.GameboardModel.Get(i) is { IsUnderConstruction: false }).GroupBy(i => board.Get(i)!.Id).First(static g => g.Count() > 1).Take(2).ToArray();
        var (from, to) = (new TileCoordinates(houses[0]), new TileCoordinates(houses[1]));
        var better = ProtoBuilding.Find(Game.ProtoDB, board.Get(from)!.Id)!.ConstructionData.UpgradeTo;
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(from.x, from.y));
        host.StepSeconds(1);
        host.Player.Press(HeadlessInput.Find(board.GetBuilding!(from)!.SceneObject));
        host.StepSeconds(0.2);
        var camera = UIContext.Instance.CityCamera!;
        var target = camera.WorldToScreen(new Vector3(to.x + 0.5f, 0, to.y + 0.5f));
        for (var i = 0; i < 20; i++)
        {
            host.Player.Move(Vector2.Lerp(Input.PointerPosition, new Vector2(target.X, target.Y), 0.3f));
        }

        Assert.Equal(2, MergeHandleViewModel.activeHandle!.numMergeTargets.Value);
        host.Player.Lift();
        host.StepSeconds(4);
        Assert.Null(ToDoList.Controller);
        Assert.Equal(better, board.Get(to)!.Id);
    }
}
