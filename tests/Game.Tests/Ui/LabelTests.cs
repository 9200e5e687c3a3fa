using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui;

public sealed class LabelTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly Canvas canvas = Canvas.Create();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("aaaa bbbb", 2)]
    [InlineData("aaaa\u200Bbbbb", 2)]
    [InlineData("aaaabbbb", 2)]
    [InlineData("漢字漢字漢字", 2)]
    [InlineData("a\nb\n", 3)]
    [InlineData("<b>a</b><color=red>a</color>", 1)]
    [InlineData("e\u0301e\u0301e\u0301e\u0301 o\u0308\u0323", 1)]
    [InlineData("", 1)]
    public void LinesEndWhereTheyMay(string text, int lines)
    {
        var label = AddLabel(text, 130);
        Assert.Equal(lines, Math.Round((label.TextSize.Y - 50) / (40 * 1.22f)) + 1);
        Assert.True(label.TextSize.X <= 130);
    }

    [Fact]
    public void TextThatIsTooLargeShrinksAndIsCut()
    {
        const string Text = "Rather a lot of words for a small button";
        var label = AddLabel(Text, 300);
        label.MinFontSize = 30;
        label.IsCutToFit = true;
        Assert.True(label.IsCut && label.TextSize is { X: <= 300, Y: <= 60 });

        label.Rect.Height = 200;
        Assert.False(label.IsCut);
        label.Rect.Width = 2000;
        Assert.Equal(label.NaturalWidth, label.TextSize.X, 0.01f);
    }

    [Fact]
    public void LinkIsFoundAtItsLetters()
    {
        var label = AddLabel("<sprite name=\"coin\"> See the <link=\"https://example.org/rules\">rules</link> first. <not a tag>", 2000);
        label.Alignment = Align.Left;
        var start = canvas.Camera!.WorldToScreen(label.Rect.ToWorld(new Vector3(label.Rect.Rect.X, 0, 0)));
        var found = Enumerable.Range(0, 400).Select(x => label.LinkAt(new Vector2(start.X + x, start.Y), canvas.Camera)).ToList();
        var (first, last) = (found.FindIndex(l => l is not null), found.FindLastIndex(l => l is not null));
        Assert.Equal("https://example.org/rules", found[first]);
        Assert.InRange(first, 60, 120);
        Assert.InRange(last - first, 30, 70);
        Assert.Null(label.LinkAt(new Vector2(start.X + first + 5, start.Y + 60), canvas.Camera));
    }

    [Fact]
    public void SpritesAreNamedOrNumbered()
    {
        Assert.Same(Icons.Clock, TextSprites.At(24));
        Assert.Equal(AddLabel("<sprite=24>", 200).TextSize, AddLabel("<sprite name=\"clock\">", 200).TextSize);
        Assert.True(AddLabel("<sprite name=\"unheard of\">", 200).TextSize.X > 0);

        // The number goes to the next line with its coin.
        var second = AddLabel("<sprite name=\"coin\"> 9", 200).TextSize.X;
        Assert.Equal(second, AddLabel("aa <sprite name=\"coin\"> 9", 130).TextSize.X, 0.01f);
    }

    [Fact]
    public void FontHasTheLettersOfTheSupportedLanguages()
    {
        const string Letters = "ÀÂÄÇÉÈÊËÎÏÔÖŒÙÛÜŸßÁÍÓÚÑ¿¡ÃÕĄĆĘŁŃŚŹŻŘŠŤŮÝŽĎĚŇĞİŞıØÅÆĂÂÎȘȚŐŰАБВГДЕЁЖЗЙЩЪЫЬЭЮЯҐЄІЇΆΈΉΊΌΎΏΩ€…“”’–—×";
        foreach (var weight in Enum.GetValues<FontWeight>())
        {
            Assert.DoesNotContain(Letters, c => Font.Of(weight).GlyphOf(c).Index == 0);
        }
    }

    private Label AddLabel(string text, float width)
    {
        var label = canvas.Rect.Text(text).Sized(width, 60);
        label.FontSize = 40;
        return label;
    }
}
