using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>The whole way from the desktop's events to what they change, in a real window.</summary>
[Trait("Needs", "Window")]
public sealed class SheetTests : IDisposable
{
    private const string Title = "Sheet of elements";

    private readonly WindowHost host = new(Title, 1280, 720);

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryElementAnswersMouseAndKeys()
    {
        var sheet = new Sheet(Canvas.Create().Rect);
        var hands = new RealHands(host, Title);
        _ = new Photo(host, "sheet");

        hands.Click(sheet.Deliver.SceneObject);
        Assert.Equal("delivered", sheet.Said);

        hands.Click(sheet.Days.Tabs[2].SceneObject);
        Assert.Equal(2, sheet.Days.Chosen);

        hands.Click(sheet.Lanterns.SceneObject);
        hands.Click(sheet.Music.SceneObject);
        Assert.Equal((false, true), (sheet.Lanterns.IsOn, sheet.Music.IsOn));

        hands.Drag(sheet.Volume.Handle!.SceneObject, new Vector2(Screen.Width / 5f, 0));
        Assert.Equal(1, sheet.Volume.Value);

        hands.Drag(sheet.Orders.SceneObject, new Vector2(0, 60));
        var dragged = sheet.Orders.NormalizedPosition.Y;
        hands.TurnWheel(sheet.Orders.SceneObject, 4);
        host.Run(60);
        Assert.InRange(dragged, 0.1f, 0.9f);
        Assert.Equal(0, sheet.Orders.NormalizedPosition.Y, 0.01f);

        hands.Click(sheet.Name.SceneObject);
        hands.Type("Old Mill");
        hands.Strike("shift+Left", "shift+Left", "ctrl+c", "End", "ctrl+v", "BackSpace");
        Assert.Equal("Old Milll", sheet.Name.Text);
        hands.Strike("Escape");
        Assert.False(sheet.Name.IsEditing);

        sheet.Coins.Value = 9_000;
        host.Run(60);
        Assert.Equal("9,000", sheet.Coins.Label!.Text);
    }

    [Fact]
    public void AClickThatIsOverBeforeTheFrameStillCounts()
    {
        var sheet = new Sheet(Canvas.Create().Rect);
        var hands = new RealHands(host, Title);
        for (var tab = 1; tab <= 2; tab++)
        {
            hands.ClickBetweenFrames(sheet.Days.Tabs[tab].SceneObject);
            host.Run(3);
            Assert.Equal(tab, sheet.Days.Chosen);
            Assert.True(Input.Touches.IsEmpty);
        }

        hands.ClickBetweenFrames(sheet.Deliver.SceneObject, button: 3);
        host.Run(1);
        Assert.True(Input.WentDown(Key.RightButton));
        Assert.False(Input.IsHeld(Key.RightButton));
    }
}
