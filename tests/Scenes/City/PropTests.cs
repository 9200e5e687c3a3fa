using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What templates can bring along: parts that are dealt, effects, and things in the hands of figures.</summary>
public sealed class PropTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public PropTests() => _ = new CityStage();

    public void Dispose() => host.Dispose();

    [Fact]
    public void APlaceholderBecomesTheSameThingEachTimeOnItsTile()
    {
        SceneObject[] choices = [.. Enumerable.Range(0, 5).Select(static i => new SceneObject($"Choice{i}"))];
        var dealt = Enumerable.Range(0, 12).Select(i => Deal(new Vector3(i + 0.5f, 0, 3.5f))).ToArray();
        Assert.Equal(dealt, Enumerable.Range(0, 12).Select(i => Deal(new Vector3(i + 0.2f, 0, 3.9f))));
        Assert.True(dealt.Distinct().Count() > 2);

        string Deal(Vector3 place)
        {
            var lot = new SceneObject("Lot");
            lot.Transform.Position = place;
            var placeholder = new SceneObject("Placeholder", lot).Add<AttachRandomPrefab>();
            (placeholder.RandomType, placeholder.Prefabs) = (TileCoordinates.RandomType.TILE_COORD, choices);
            host.Step(2);
            return Assert.Single(lot.Transform.Children).Name;
        }
    }

    [Fact]
    public void AnEffectTakesOnWhatItsCarrierAsksAndGoesWhenItHasEnded()
    {
        var template = new SceneObject("Sparks") { Active = false };
        var sparks = new SceneObject("Glow", template).Add<ParticleSystem>();
        (sparks.Loops, sparks.Duration, sparks.StartLifetime) = (false, 0.2f, 0.3f);
        var carrier = new SceneObject("Carrier") { Layer = 9, Active = false };
        var effect = carrier.Add<AttachParticle>();
        (effect.Prefab, effect.OverrideLayers) = (template, true);
        effect.StartColorOverrides = [new("GLOW", new Color(1, 0.5f, 0, 0))];
        template.Active = true;
        for (var i = 0; i < 2; i++)
        {
            carrier.Active = true;
            var shown = carrier.GetBelow<ParticleSystem>()!;
            Assert.Equal((9, new Color(1, 0.5f, 0, 1)), (shown.SceneObject.Layer, shown.StartColor));
            host.StepSeconds(1);
            Assert.Empty(carrier.Transform.Children);
            carrier.Active = false;
        }
    }

    [Fact]
    public void AFigureHoldsItsThingAsLongAsItsStateLasts()
    {
        var hat = new SceneObject("Hat");
        var controller = new AnimationController("Figure").Trigger("go");
        var bring = new AttachPropBehavior { PropName = "hat", Prefab = hat, PropBone = "head", PositionOffset = Vector3.UnitY, Delay = 0.5f };
        controller.State("greets", new AnimationClip("greets") { Loops = true }.Animate("", AnimatedValue.Yaw, Curve.Line(0, 0, 1, 0)), 1, bring, new RemovePropBehavior { PropName = "hat" });
        controller.State("walks");
        controller.Go("greets", "walks").If("go");
        var figure = new SceneObject("Figure");
        var head = new SceneObject("head", new SceneObject("body", figure));
        var helper = figure.Add<AnimationEventHelper>();
        var animator = figure.Add<Animator>();
        animator.Controller = controller;

        host.StepSeconds(0.4);
        Assert.Null(helper.GetProp("hat"));
        host.StepSeconds(1.5);
        Assert.Equal(Vector3.UnitY, Assert.Single(head.Transform.Children).LocalPosition);
        animator.SetTrigger("go");
        host.StepSeconds(0.2);
        Assert.Null(helper.GetProp("hat"));
        Assert.Empty(head.Transform.Children);
    }
}
