using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly CanvasRect screen = Canvas.Create().Rect;

    public void Dispose() => host.Dispose();

    [Fact]
    public void RectangleKeepsItsDistanceFromItsAnchors()
    {
        host.Resize(1920, 1080);
        Assert.Equal(2528.39f, screen.Width, 0.1f);
        var panel = CanvasRect.New("Panel", screen).Over(new Edges(100, 200, 30, 40));
        var corner = CanvasRect.New("Corner", panel).Sized(50, 20).At(Align.TopRight, 10, 5);

        var corners = new Vector3[4];
        corner.GetWorldCorners(corners);
        var (right, top) = ((screen.Width / 2) - 210, (screen.Height / 2) - 35);
        AssertNear([new(right - 50, top - 20, 0), new(right - 50, top, 0), new(right, top, 0), new(right, top - 20, 0)], corners);

        host.Resize(1080, 1920);
        Assert.Equal(1422.22f - 300, panel.Width, 0.1f);
        corner.GetWorldCorners(corners);
        Assert.Equal((screen.Width / 2) - 210, corners[2].X, 0.1f);

        corner.Position = new Vector3(7, 8, 0);
        corner.SetParent(screen);
        AssertNear([new(7, 8, 0)], [corner.Position]);
        Assert.Equal(7 - (screen.Width / 2), corner.AnchoredPosition.X, 0.1f);
    }

    [Fact]
    public void RowGivesWhatIsAskedForAndSharesTheRest()
    {
        var row = CanvasRect.New("Row", screen).AsRow(10, new Edges(5)).Sized(500, 100);
        var (small, hidden, wide) = (AddBox(row, 60, 40), AddBox(row, 999, 10), AddBox(row, 100, 40));
        hidden.SceneObject.Active = false;
        wide.Growing();
        host.Step();
        Assert.Equal((60, 40, 420), (small.Width, small.Height, wide.Width));
        Assert.Equal(5 + 60 + 10 - 250, wide.LocalPosition.X - (wide.Width / 2), 0.01f);

        row.Width = 200;
        Canvas.SettleLayout();
        Assert.Equal(120, wide.Width, 0.01f);
    }

    [Fact]
    public void TextsOfDifferentSizesStandOnOneLine()
    {
        var row = screen.Row().OnBaseline();
        var (large, small) = (row.Text("4,500"), row.Text("of 9,000"));
        (large.FontSize, small.FontSize) = (80, 30);
        host.Step();
        Assert.True(small.Rect.Position.Y < large.Rect.Position.Y - 5);
        Assert.Equal(large.Rect.ToWorld(new Vector3(0, large.Baseline, 0)).Y, small.Rect.ToWorld(new Vector3(0, small.Baseline, 0)).Y, 0.01f);
    }

    [Fact]
    public void ColumnGrowsWithTheLinesOfItsText()
    {
        var card = screen.Card("News", width: 600);
        var text = card.Text("One line");
        host.Step();
        var (height, line) = (card.Height, text.Rect.Height);

        text.Text = "A text that is so long that it takes a second line, or three of them";
        host.Step();
        Assert.True(text.Rect.Height > line * 1.9f);
        Assert.Equal(height + text.Rect.Height - line, card.Height, 0.01f);
    }

    [Theory]
    [InlineData(0, 0, 3, 2)]
    [InlineData(2, 0, 2, 3)]
    [InlineData(0, 1, 5, 1)]
    public void GridFillsRowsFromTheTopLeft(int columns, int rows, int wide, int high)
    {
        var grid = CanvasRect.New("Grid", screen).AsGrid(columns, 100, 50, 10).Sized(330, 400);
        grid.SceneObject.Get<GridLayout>()!.Rows = rows;
        var cells = Enumerable.Range(0, 5).Select(_ => CanvasRect.New("Cell", grid)).ToArray();
        host.Step();
        var places = cells.Select(c => c.LocalPosition - cells[0].LocalPosition).ToArray();
        Assert.Equal((wide - 1) * 110, places.Max(p => p.X));
        Assert.Equal((high - 1) * -60, places.Min(p => p.Y));
        Assert.Equal(new Vector3(wide == 1 ? 0 : 110, 0, 0), places[1]);
    }

    private static CanvasRect AddBox(CanvasRect parent, float width, float height) => CanvasRect.New("Box", parent).Asking(width, height);

    private static void AssertNear(ReadOnlySpan<Vector3> expected, ReadOnlySpan<Vector3> actual)
    {
        for (var i = 0; i < expected.Length; i++)
        {
            Assert.True(Vector3.Distance(expected[i], actual[i]) < 0.05f, $"{expected[i]} but {actual[i]}");
        }
    }
}
