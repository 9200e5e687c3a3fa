using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class WidgetTests : IDisposable
{
    private readonly ScreenStage stage = new();

    private HeadlessInput Player => stage.Host.Player;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void PagesGlideToTheNearestAndASwipeTurnsOne()
    {
        var pages = AddPages(5);
        var events = new List<(int, CustomScrollRect.FocusDirection)>();
        pages.SnapToChild = p => p.SceneObject.IsCalled("page 1");
        pages.OnFocusTargetVisible += (page, what) => events.Add((page, what));
        stage.Host.Step(3);
        Assert.Equal([(1, CustomScrollRect.FocusDirection.Enter)], events);
        Assert.Equal([1, 1, 1, 0, 0], Alphas(pages));

        // Slowly, and not halfway: it comes back.
        var middle = HeadlessInput.Find(pages.SceneObject);
        Player.Drag(middle, middle - new Vector2(60, 0), frames: 30);
        stage.Host.StepSeconds(1);
        Assert.Equal((1, CustomScrollRect.FocusDirection.Cancel), events[^1]);

        Player.Drag(middle, middle - new Vector2(60, 0), frames: 5);
        stage.Host.StepSeconds(1);
        Assert.Equal((2, CustomScrollRect.FocusDirection.FromRight), events[^1]);
        Assert.Equal((2, 0f), (pages.CurrentFocus, pages.ContentRect!.AnchoredPosition.X));

        Player.Scroll(middle, -1);
        Player.Scroll(middle, -1);
        stage.Host.StepSeconds(1);
        Assert.Equal(4, pages.CurrentFocus);
        Player.Strike(Key.Left);
        stage.Host.StepSeconds(1);
        Assert.Equal((3, CustomScrollRect.FocusDirection.FromLeft), (pages.CurrentFocus, events[^1].Item2));
    }

    [Fact]
    public void DraggableButtonIsTappedOrDragsThePageAway()
    {
        var pages = AddPages(3);
        var taps = 0;
        var button = CanvasRect.New("Button", pages.ContentRect!.Children[0]).Sized(200, 100);
        button.SceneObject.Add<Image>();
        button.SceneObject.Add<BasicDraggableButton>().OnTap.Raised += () => taps++;
        BasicButton.Tapped += () => taps += 10;
        stage.Host.Step(3);
        pages.SnapToFocusPoint(0);
        stage.Host.Step();

        var place = HeadlessInput.Find(button.SceneObject);
        Player.Press(place);
        Player.Move(place - new Vector2(10, 0));
        Assert.True(pages.ContentRect!.AnchoredPosition.X < 600);
        Player.Lift();
        Assert.Equal(11, taps);

        stage.Host.StepSeconds(1);
        Player.Drag(place, place - new Vector2(200, 0));
        stage.Host.StepSeconds(1);
        Assert.Equal((11, 1), (taps, pages.CurrentFocus));
        Assert.Equal(Color.White, button.SceneObject.Get<Image>()!.Tint);
    }

    [Theory]
    [InlineData(BasicSlider.Direction.L_TO_R, 0.25f)]
    [InlineData(BasicSlider.Direction.R_TO_L, 0.75f)]
    public void HandleFollowsTheValueAndTheValueTheHandle(BasicSlider.Direction direction, float share)
    {
        var track = CanvasRect.New("Track", stage.Screen).Sized(1000, 60);
        var slider = track.SceneObject.Add<BasicSlider>();
        (slider.dir, slider.extraHandlePadding) = (direction, 30);
        slider.handle = CanvasRect.New("Handle", track).Sized(60, 60);
        slider.handle.SceneObject.Add<Box>();
        track.SceneObject.Add<HitArea>();
        slider.Value.Value = 0.25f;
        stage.Host.Step();
        Assert.Equal((share * 1000) - 500, slider.handle.Position.X, 0.1f);

        var start = HeadlessInput.Find(slider.handle.SceneObject);
        Player.Drag(start, start + new Vector2(9000, 0));
        Assert.Equal(direction == BasicSlider.Direction.L_TO_R ? 1 : 0, slider.Value.Value);
    }

    private static float[] Alphas(CustomScrollRect pages) =>
        [.. pages.ContentRect!.Children.Select(c => c.SceneObject.Get<CanvasGroup>()!.Alpha)];

    private CustomScrollRect AddPages(int count)
    {
        var view = CanvasRect.New("Pages", stage.Screen).Sized(600, 400);
        view.SceneObject.Add<HitArea>();
        var content = CanvasRect.New("Content", view).Sized(600 * count, 400);
        var grid = content.SceneObject.Add<GridLayout>();
        (grid.CellSize, grid.Rows) = (new Vector2(600, 400), 1);
        for (var i = 0; i < count; i++)
        {
            CanvasRect.New("page " + i, content).SceneObject.Add<CanvasGroup>();
        }

        var pages = view.SceneObject.Add<CustomScrollRect>();
        pages.m_Content = content;
        return pages;
    }
}
