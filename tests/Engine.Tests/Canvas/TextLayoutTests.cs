/*
 * Breaks texts at a width, balances the lines, and checks that their number stays while the widest
 * one doesn't grow.
 */
namespace Spirefold.Engine.Tests;

public sealed class TextLayoutTests
{
    [Theory]
    [InlineData("All is saved. Your city goes on earning while you are away.", 500)]
    [InlineData("Larger homes bring more people. Each new rank brings presents.", 300)]
    [InlineData("Incomprehensibilities are rather long", 430)]
    public void BalancedLinesAreAsManyAndAboutEquallyLong(string text, float width)
    {
        var layout = new TextLayout();
        layout.Shape(text, hasTags: false, FontWeight.SemiBold, 36, evenDigits: false, 1);
        layout.Break(width);
        // Noted before Balance, which changes the layout in place.
        var (lines, widest) = (layout.Lines.Length, layout.Size.X);

        layout.Balance();

        // With a single line there would be nothing to balance, and the checks below would prove
        // little.
        Assert.True(lines > 1);
        Assert.Equal(lines, layout.Lines.Length);
        Assert.InRange(layout.Size.X, layout.WidestWord, widest);
        Assert.All(layout.Lines.ToArray(), line => Assert.True(line.Width > layout.Size.X * 0.4f, $"A line of {line.Width}, of {layout.Size.X}"));
    }
}
