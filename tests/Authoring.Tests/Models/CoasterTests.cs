using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring;

public sealed class CoasterTests
{
    /// <summary>Whoever moves a point of the rails may turn the train around, or make it leap.</summary>
    [Fact]
    public void EachCarLooksWhereItGoes()
    {
        const float Frame = 1 / 60f;
        using var host = new HeadlessHost();
        foreach (var car in Coaster.Cars.Select(static c => c.AddTo(new SceneObject("Model"), 0, new Material(Shader.Lit, "Models"))))
        {
            var ride = car.Get<ClipPlayer>()!;
            ride.Play();
            ride.Sample();
            var last = car.Transform.Position;
            for (ride.Time = Frame; ride.Time < ride.Current!.Length; ride.Time += Frame)
            {
                ride.Sample();
                var way = car.Transform.Position - last;
                Assert.True(way.Length() < 0.05f, $"{car.Name} leaps after {ride.Time} s.");
                Assert.True(way.Length() < 0.001f || Vector3.Dot(Vector3.Normalize(way), car.Transform.Forward) > 0.95f, $"{car.Name} drifts after {ride.Time} s.");
                last = car.Transform.Position;
            }
        }
    }
}
