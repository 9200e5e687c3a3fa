using System.Numerics;
using BenchmarkDotNet.Attributes;
using Game.Tests.Ui.Framework;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A frame with 150 pins over the city. Budget: 0.6 ms while the camera moves, and no memory while it stands still.</summary>
[MemoryDiagnoser]
public class PinBenchmark
{
    private const int Count = 150;

    // Every so many stands on land for sale, and makes room for others.
    private const int Signs = 15;

    private ScreenStage stage = null!;
    private Camera city = null!;

    [GlobalSetup]
    public void SetUp()
    {
        stage = new ScreenStage();
        city = new SceneObject("City").Add<Camera>();
        city.Transform.Position = new Vector3(0, 40, -40);
        city.Transform.EulerAngles = new Vector3(45, 0, 0);
        (UIContext.Instance.CityCamera, UIContext.Instance.GuitarPickRoot) = (city, CanvasRect.New("Pins", stage.Screen).SceneObject);
        var template = Template.Author(static () =>
        {
            var pin = CanvasRect.New("Pin");
            var pick = pin.SceneObject.Add<GuitarPick>();
            pick.Content = pin.PinFace().SceneObject;
            return pin.SceneObject;
        });
        for (var i = 0; i < Count; i++)
        {
            var house = new SceneObject("house");
            house.Transform.Position = new Vector3((i % 15) - 7, 1, (i / 15) - 5);
            var pin = GuitarPick.Spawn(template);
            (pin.Follow, pin.Kind) = (house, i % Signs == 0 ? PinKind.Sign : PinKind.Bubble);
        }

        stage.Host.Step(10);
    }

    [GlobalCleanup]
    public void Cleanup() => stage.Dispose();

    [Benchmark]
    public void CameraMoves()
    {
        city.Transform.Position += new Vector3(0.001f, 0, 0);
        stage.Host.Step();
    }

    [Benchmark]
    public void CameraStandsStill() => stage.Host.Step();
}
