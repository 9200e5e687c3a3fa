using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = 0.05 };

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnEffectEmitsForItsTimeAndTellsWhenAllIsOver()
    {
        var effect = Add(0.5f);
        (effect.Duration, effect.Loops, effect.Rate, effect.StartDelay) = (1, false, 20, 0.5f);
        effect.Bursts = [new ParticleBurst(0, 5)];
        effect.PlaysWhenEnabled = false;
        effect.SceneObject.Active = false;
        effect.SceneObject.Active = true;
        var stopped = 0;
        effect.Stopped += () => stopped++;
        host.StepSeconds(0.1);
        Assert.False(effect.IsAlive());

        effect.Play();
        host.StepSeconds(0.45);
        Assert.Equal((true, 0), (effect.IsAlive(), effect.ParticleCount));
        host.StepSeconds(0.35);
        Assert.InRange(effect.ParticleCount, 10, 12);
        host.StepSeconds(0.75);
        Assert.Equal((false, true, 0), (effect.IsEmitting, effect.IsAlive(), stopped));
        host.StepSeconds(0.6);
        Assert.Equal((false, 1), (effect.IsAlive(), stopped));

        effect.Play();
        host.StepSeconds(0.6);
        Assert.True(effect.ParticleCount >= 5);
        effect.MaxParticles = effect.ParticleCount + 2;
        effect.Rate = 0;
        effect.Emit(10);
        Assert.Equal(effect.MaxParticles, effect.ParticleCount);
        effect.Clear();
        Assert.Equal(0, effect.ParticleCount);
    }

    [Fact]
    public void OneParticleFliesToItsTargetWithinItsLife()
    {
        var counter = new SceneObject("counter", new SceneObject("hud"));
        counter.Transform.Position = new Vector3(30, 40, 0);
        var effect = Add(1);
        effect.Transform.LocalScale = new Vector3(10);
        effect.Transform.Position = new Vector3(-5, 0, 0);
        effect.TargetPath = "hud/counter";
        effect.Rate = 0;
        host.Step();
        effect.Emit(1);
        host.StepSeconds(0.95);
        Assert.Equal(1, effect.ParticleCount);
        Assert.True(effect.Renderer.Bounds.Contains(counter.Transform.Position));
        host.StepSeconds(0.1);
        Assert.Equal(0, effect.ParticleCount);
    }

    [Fact]
    public void ASeededEffectLooksTheSameEachTimeWithItsChildren()
    {
        var effect = Add(2);
        var child = new SceneObject("child", effect.SceneObject).Add<ParticleSystem>();
        var game = SharedRandom.State;
        (effect.Seed, child.Seed) = (0, 0);
        effect.Simulate(1);
        var first = (effect.Renderer.Bounds, child.Renderer.Bounds, effect.ParticleCount);
        host.StepSeconds(0.3);
        effect.Simulate(1);
        Assert.Equal(first, (effect.Renderer.Bounds, child.Renderer.Bounds, effect.ParticleCount));
        Assert.InRange(effect.ParticleCount, 9, 10);
        Assert.Equal(game, SharedRandom.State);
    }

    private static ParticleSystem Add(float lifetime)
    {
        var effect = new SceneObject("effect").Add<ParticleSystem>();
        effect.StartLifetime = lifetime;
        return effect;
    }
}
