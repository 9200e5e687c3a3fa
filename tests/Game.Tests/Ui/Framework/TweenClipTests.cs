using System.Numerics;
using AdvancedTweenToolkit;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class TweenClipTests : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = 1 / 64.0 };
    private readonly SceneObject card = new("card");
    private readonly List<string> told = [];

    public TweenClipTests()
    {
        new SceneObject("tweens").Add<QTween>();
        card.Transform.LocalPosition = new Vector3(5, 0, 0);
    }

    private float X => card.Transform.LocalPosition.X;

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(AdvancedTween.LoopAttribute.Restart, 10, 10)]
    [InlineData(AdvancedTween.LoopAttribute.Yoyo, 10, 5)]
    [InlineData(AdvancedTween.LoopAttribute.Incremental, 10, 15)]
    public void RunsFollowEachOtherByTheKindOfTheirLoop(AdvancedTween.LoopAttribute loop, float afterOne, float afterTwo)
    {
        var tween = Move(10);
        (tween.Delay, tween.Loops, tween.LoopDelay, tween.LoopType) = (0.5f, 1, 0.25f, loop);
        Assert.Equal(2.75f, tween.GetTotalDuration());
        Play(tween);

        host.StepSeconds(0.5);
        Assert.Equal(5, X);
        host.StepSeconds(1.1);
        Assert.Equal(afterOne, X);
        host.StepSeconds(1.2);
        Assert.Equal(afterTwo, X, 0.001f);
        Assert.Equal("end", string.Join(' ', told));
    }

    [Fact]
    public void TweensPlayTogetherOrAfterEachOtherAndTellOfTheirProgress()
    {
        var (out1, turn, back) = (Move(10), Move(0), Move(0));
        (turn.TweenType, turn.VectorValue, turn.Duration) = (AdvancedTween.Type.Rotate, new Vector3(0, 90, 0), 0.5f);
        (back.PlayBehavior, back.TransitionDirection, back.Relative, back.VectorValue) =
            (AdvancedTween.PlayType.AfterPreviousTween, AdvancedTween.ValueTransition.To, true, new Vector3(-3, 0, 0));
        back.TimeEvents.Add(At(0, "back"));
        var clip = Play(out1, turn, back);
        clip.TimeEvents.Add(At(0.6f, "most"));
        clip.TimeEvents.Add(At(1, "all"));

        host.StepSeconds(0.55);
        Assert.Equal(90, card.Transform.LocalEulerAngles.Y, 0.01f);
        Assert.InRange(X, 7, 8);
        host.StepSeconds(2);
        Assert.Equal(7, X, 0.001f);
        Assert.Equal("most back all end", string.Join(' ', told));
    }

    [Fact]
    public void ClipBeginsFromItsValueReturnsToItsStartAndGoesOnUntilItIsStopped()
    {
        var tween = Move(25);
        (tween.TransitionDirection, tween.Delay, tween.ReturnToStart) = (AdvancedTween.ValueTransition.From, 1, true);
        var clip = Play(tween);
        clip.Loops = -1;
        Assert.Equal(25, X);
        host.StepSeconds(1.5);
        Assert.Equal(15, X, 0.5f);
        host.StepSeconds(5);
        Assert.True(clip.IsPlaying);

        clip.Stop();
        clip.ResetClip(false);
        Assert.Equal((5f, 0), (X, told.Count));

        // Nothing that can move: nothing plays, and nobody waits for an end.
        tween.TweenType = AdvancedTween.Type.Fade;
        clip.Play();
        Assert.False(clip.IsPlaying);
    }

    private static AdvancedTween Move(float x) => new() { TweenType = AdvancedTween.Type.Move, VectorValue = new Vector3(x, 0, 0) };

    private AdvancedTweenEvent At(float time, string word)
    {
        var timed = new AdvancedTweenEvent { InvokeTime = time };
        timed.OnEvent.Raised += () => told.Add(word);
        return timed;
    }

    private AdvancedTweenClip Play(params AdvancedTween[] tweens)
    {
        var clip = card.Add<AdvancedTweenClip>();
        clip.Tweens.AddRange(tweens);
        clip.OnClipEnd = () => told.Add("end");
        clip.Play();
        return clip;
    }
}
