using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Tests.Ui;

public sealed class TweenTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> calls = [];
    private readonly SceneObject box = new("box");

    public TweenTests() => new SceneObject("boot").Add<QTween>();

    private float X => box.Transform.Position.X;

    public void Dispose() => host.Dispose();

    [Fact]
    public void StepsOfASequenceBeginWhereTheLastOneEnded()
    {
        var sequence = QTween.CreateSequence();
        sequence.SetOnEnd(Note, "end");
        sequence.MoveTo(box, new Vector3(10, 0, 0), 1, QTween.Ease.Linear, onEnd: Note, onEndParam: "first");
        sequence.MoveToX(box, new Vector3(0, 99, 99), 1, QTween.Ease.Linear, delay: 1);

        host.StepSeconds(0.5);
        Assert.Equal(5, X, 0.5);
        host.StepSeconds(1.4);
        Assert.Equal(10, X, 0.1);
        Assert.Equal(["first"], calls);
        host.StepSeconds(0.7);
        Assert.InRange(X, 3, 7);
        host.StepSeconds(1);
        Assert.Equal(Vector3.Zero, box.Transform.Position);
        Assert.Equal(["first", "end"], calls);
        Assert.False(sequence.IsRunning);
    }

    [Fact]
    public void AResetSequenceStartsAnewFromWhereItWasStopped()
    {
        var sequence = QTween.CreateSequence();
        for (var round = 0; round < 3; round++)
        {
            sequence.Reset();
            sequence.MoveTo(box, new Vector3(10, 0, 0), 1, QTween.Ease.Linear, onEnd: Note, onEndParam: "stopped");
            host.StepSeconds(0.5);
        }

        Assert.Equal(8.75, X, 0.5);
        sequence.Reset();
        host.StepSeconds(2);
        Assert.Equal(8.75, X, 0.5);
        Assert.Empty(calls);
    }

    [Fact]
    public void AGroupEndsOnceWithItsLongestStepAndCanBeFilledAgainInItsCallback()
    {
        var group = QTween.CreateGroup(false);
        void Fill()
        {
            group.SetOnEnd(_ =>
            {
                calls.Add("end");
                if (calls.Count < 3)
                {
                    Fill();
                }
            });
            group.WaitFor(1);
            group.MoveTo(box, Vector3.One, 2, QTween.Ease.EaseOutQuad);
            group.WaitFor(3);
        }

        Fill();
        host.StepSeconds(1);
        Assert.False(group.IsRunning);
        Assert.True(group.Start());
        host.StepSeconds(2.9);
        Assert.Empty(calls);
        host.StepSeconds(0.2);
        Assert.Equal(["end"], calls);
        host.StepSeconds(7);
        Assert.Equal(["end", "end", "end"], calls);
    }

    [Theory]
    [InlineData("gone while it runs")]
    [InlineData("gone before its turn")]
    [InlineData("fails")]
    public void AStepThatCannotGoOnInterruptsAllAroundItFromTheInsideOut(string fault)
    {
        var victim = new SceneObject("victim");
        var sequence = QTween.CreateSequence();
        sequence.SetOnInterrupt(Note, "sequence");
        sequence.SetOnEnd(Note, "end");
        sequence.WaitFor(0.5f);
        var group = sequence.AddGroup();
        group.SetOnInterrupt(Note, "group");
        group.MoveTo(box, Vector3.One, 5, QTween.Ease.Linear);
        if (fault == "fails")
        {
            group.Custom(victim, 1, 1, (_, _) => 0, (_, _, _, _, _) => throw new InvalidDataException("no"), QTween.Ease.Linear);
        }
        else
        {
            group.ScaleTo(victim, Vector3.Zero, 1, QTween.Ease.Linear, onEnd: Note, onEndParam: "step");
        }

        host.StepSeconds(fault == "gone while it runs" ? 0.8 : 0.2);
        if (fault != "fails")
        {
            victim.DestroyNow();
        }

        host.StepSeconds(1);
        Assert.Equal(["group", "sequence"], calls);
        Assert.False(sequence.IsRunning || group.IsRunning);

        sequence.MoveTo(box, new Vector3(7, 0, 0), 0, QTween.Ease.Linear);
        host.StepSeconds(0.1);
        Assert.Equal(7, X);
    }

    [Fact]
    public void EveryEaseGoesFromStartToEnd()
    {
        QTween.Ease[] returning = [QTween.Ease.EaseSingleBounce];
        foreach (var ease in Enum.GetValues<QTween.Ease>())
        {
            var function = QTween.EaseFunctionsSet.All[(int)ease];
            Assert.Equal($"{ease}".Replace("Linear", "EaseLinear"), function.Method.Name);
            Assert.Equal(0, function(0, 8, 0), 0.01);
            Assert.Equal(returning.Contains(ease) ? 0 : 8, function(0, 8, 1), 0.01);

            // The two halves of a mirrored ease meet; the circular ones steeply.
            Assert.Equal(function(0, 8, 0.49999f), function(0, 8, 0.50001f), 0.06);
        }

        Assert.Equal(1.1, QTween.EaseFunctionsSet.EaseOutBack(0, 1, 0.6f), 0.02);
        Assert.Equal(3.75, QTween.EaseFunctionsSet.EaseOutQuad(0, 5, 0.5f), 0.0001);
        Assert.Equal(1.25, QTween.EaseFunctionsSet.EaseInQuad(0, 5, 0.5f), 0.0001);
    }

    [Theory]
    [InlineData(350, 10, 370)]
    [InlineData(10, 350, -10)]
    [InlineData(0, 180, -180)]
    [InlineData(20, 60, 60)]
    public void TurnsTakeTheShorterWay(float from, float to, float expected) => Assert.Equal(expected, QTween.ClosestRot(from, to));

    [Fact]
    public void PathsColoursAndCountersReachTheirEnd()
    {
        var canvas = CanvasRect.New("canvas").SceneObject.Add<Canvas>();
        var rect = CanvasRect.New("picture", canvas.Transform);
        var (image, fade) = (rect.SceneObject.Add<Image>(), rect.SceneObject.Add<CanvasGroup>());
        image.Color = new Color(1, 0, 0);
        var shown = 0f;
        QTween.Sequence? counter = null;

        QTween.PathTo(box, [Vector3.Zero, new Vector3(2, 0, 0)], 1, QTween.Ease.Linear);
        QTween.ColorTo(image, new Color(0, 0, 1), 1, QTween.Ease.Linear);
        QTween.AlphaTo(fade, 0, 1, QTween.Ease.Linear);
        QTween.LocalMoveTo(rect.SceneObject, new Vector3(30, 40, 0), 1, QTween.Ease.Linear);
        new TweenHelper(box).TweenFloat(ref counter, 100, 20, 1, QTween.Ease.Linear, value => shown = value, () => calls.Add("counted"));

        host.StepSeconds(0.5);
        Assert.Equal(1, X, 0.1);
        Assert.Equal(60, shown, 3d);
        host.StepSeconds(0.6);
        Assert.Equal(2, X, 0.0001);
        Assert.Equal(100, shown);
        Assert.Equal(new Color(0, 0, 1), image.Color);
        Assert.Equal(0, fade.Alpha);
        Assert.Equal(new Vector2(30, 40), rect.AnchoredPosition);
        Assert.Equal(["counted"], calls);
    }

    private void Note(object? what) => calls.Add((string)what!);
}
