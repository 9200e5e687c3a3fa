using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Tests.Ui;

public sealed class DooberTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly SceneObject start = new("start");
    private readonly SceneObject counter = new("counter");
    private readonly List<int> landed = [];

    public DooberTests()
    {
        new SceneObject("boot").Add<QTween>();
        start.Transform.Position = new Vector3(0, 0, 0);
        counter.Transform.Position = new Vector3(100, 100, 0);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnIconFliesItsCurveLandsOnceAndPullsTheCounter()
    {
        var animator = counter.Add<Animator>();
        animator.Controller = new AnimationController("counter").Trigger("landed");
        animator.Controller.State("rest", new AnimationClip("rest"));
        animator.Controller.State("hit", new AnimationClip("hit").Animate("", AnimatedValue.X, Curve.Constant(0)));
        animator.Controller.Go("rest", "hit").If("landed");
        var flight = Make(new DooberMotionParameters { PositionCurve = Curve.Line(0, 0, 1, 1), ControlPoints = [new(0.5f, 0.5f, 1, 1)] });
        var icon = Fly(flight, 3);

        host.StepSeconds(0.5);
        Assert.Equal(0, icon.Transform.Position.X, 5f);
        Assert.Equal(100, icon.Transform.Position.Y, 5f);
        Assert.Empty(landed);
        host.StepSeconds(0.7);

        Assert.Equal([3], landed);
        Assert.True(icon.IsDestroyed);
        Assert.Equal("hit", animator.State.Name);
    }

    [Fact]
    public void WithoutACurveItIsThereAtOnce()
    {
        var icon = Fly(Make(new DooberMotionParameters()), 0);

        Assert.Equal([0], landed);
        Assert.True(icon.IsDestroyed);
    }

    [Theory]
    [InlineData(DooberSpawnPattern.Single, 3, 0, 0)]
    [InlineData(DooberSpawnPattern.CircleEdge, 15, 0, 10)]
    [InlineData(DooberSpawnPattern.Spiral, 3, 0, 30)]
    [InlineData(DooberSpawnPattern.Spiral, 0, 0, 0)]
    public void ManyBeginSideBySide(DooberSpawnPattern pattern, int index, float x, float y)
    {
        var flight = Make(new DooberMotionParameters { PositionCurve = Curve.Line(0, 0, 1, 1) });
        flight.OverrideSpawnParameters(spawnPattern: pattern, patternParam1: 10);

        var place = Fly(flight, index).Transform.Position;

        Assert.Equal(x, place.X, 0.01f);
        Assert.Equal(y, place.Y, 0.01f);
    }

    [Fact]
    public void OverridesChangeOnlyWhatTheyName()
    {
        var flight = Make(new DooberMotionParameters());
        var other = new SceneObject("other");

        flight.OverrideTargetingParameters(startTarget: other);
        Assert.Equal((other, counter, "landed"), (flight.DooberTargeting.StartTarget, flight.DooberTargeting.EndTarget, flight.DooberTargeting.TriggerNameToSendToEndTarget));
        flight.OverrideTargetingParameters(triggerName: "");
        Assert.Equal((other, ""), (flight.DooberTargeting.StartTarget, flight.DooberTargeting.TriggerNameToSendToEndTarget));
        flight.ClearTargetingParameterOverrides();
        Assert.Equal(start, flight.DooberTargeting.StartTarget);
    }

    [Fact]
    public void AShowerIsDensestInTheMiddle()
    {
        var shower = TempCoinCollectDoober.GetNumDoobersPerSpawnForDooberAmount(100);

        Assert.Equal(25, shower.Length);
        Assert.Equal(shower.Max(), shower[12]);
        Assert.Equal((1, 1), (shower[0], shower[^1]));
        Assert.Equal([1, 1, 1], TempCoinCollectDoober.GetNumDoobersPerSpawnForDooberAmount(3));
    }

    private DooberParams Make(DooberMotionParameters motion) => new()
    {
        AuthoredTargeting = new() { StartTarget = start, EndTarget = counter, TriggerNameToSendToEndTarget = "landed" },
        DooberMotion = motion,
    };

    private SceneObject Fly(DooberParams flight, int index)
    {
        var icon = new SceneObject("icon");
        var doober = icon.Add<UIDoober>();
        doober.Index = index;
        doober.Collect(flight, (_, i) => landed.Add(i));
        return icon;
    }
}
