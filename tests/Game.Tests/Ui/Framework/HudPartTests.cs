using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class HudPartTests : IDisposable
{
    private readonly ScreenStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void PartsSlideOutByTheirIdAndComeBackFromWhereTheyAre()
    {
        var bar = AddPart("bar");
        stage.Host.Step(2);
        HUDTween.Hide("bar");
        stage.Host.StepSeconds(0.25);
        var halfway = bar.AnchoredPosition.Y;
        Assert.InRange(halfway, -900, -100);

        HUDTween.Show("bar");
        stage.Host.StepSeconds(0.5 * -halfway / 1000 + 0.05);
        Assert.Equal((0f, true), (bar.AnchoredPosition.Y, HUDTween.Showing("bar")));

        HUDTween.Hide("bar");
        stage.Host.StepSeconds(0.6);
        Assert.False(bar.SceneObject.Active);
        HUDTween.Show("bar");
        stage.Host.StepSeconds(0.6);
        Assert.Equal((0f, true), (bar.AnchoredPosition.Y, bar.SceneObject.Active));
    }

    [Fact]
    public void PartsThatBeginOffTheScreenWaitForTheirId()
    {
        HUDTween.Show("early");
        HUDTween.Hide("hidden");
        var early = AddPart("early", p => p.StartOffscreen = true);
        var late = AddPart("late", p => (p.StartOffscreen, p.UseFade) = (true, true));
        var hidden = AddPart("hidden", p => p.IsVisibleWhileOffscreen = true);
        var group = late.SceneObject.Get<CanvasGroup>()!;
        stage.Host.StepSeconds(1);
        Assert.Equal((0f, false, 0f, -1000f), (early.AnchoredPosition.Y, late.SceneObject.Active, group.Alpha, hidden.AnchoredPosition.Y));
        Assert.True(hidden.SceneObject.Active);

        HUDTween.Show("late");
        stage.Host.StepSeconds(1);
        Assert.Equal((true, 1f), (late.SceneObject.Active, group.Alpha));
    }

    private CanvasRect AddPart(string id, Action<HUDTween>? set = null)
    {
        var part = CanvasRect.New(id, stage.Screen);
        part.SceneObject.Active = false;
        part.SceneObject.Add<CanvasGroup>().Alpha = 0;
        var tween = part.SceneObject.Add<HUDTween>();
        tween.id = id;
        set?.Invoke(tween);
        part.SceneObject.Active = true;
        return part;
    }
}
