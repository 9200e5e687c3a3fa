/*
 * Checks culture-independent conversion between text, numbers and enums, and the safe invocation
 * of handlers. ConvertInvariant throws on input it can't represent, while the Parse methods of
 * StringUtil and EnumUtils return a given default. The theories fix exact rounding and digit
 * counts, so a change to number formatting shows up here.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

public sealed class ConversionTests
{
    /// <summary>
    /// AC is the union of A and C (1 + 4 = 5) and None is zero, which lets the GetFlags test tell
    /// single bits, unions and the zero member apart.
    /// </summary>
    [Flags]
    private enum Parts
    {
        None = 0,
        A = 1,
        B = 2,
        C = 4,
        AC = 5,
    }

    /// <summary>
    /// Halves go to the even neighbour (2.5 gives 2, 3.5 gives 4), spaces around a number are
    /// ignored, and null counts as 0.
    /// </summary>
    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(-2.5, -2)]
    [InlineData(3.5, 4)]
    [InlineData(" -17 ", -17)]
    [InlineData(true, 1)]
    [InlineData(null, 0)]
    public void ReadsWholeNumbers(object? value, int expected) => Assert.Equal(expected, ConvertInvariant.ToInt32(value));

    [Theory]
    [InlineData("1,000.5", 1000.5)]
    [InlineData("1e3", 1000)]
    [InlineData(" -Infinity", double.NegativeInfinity)]
    public void ReadsFractions(string text, double expected) => Assert.Equal(expected, ConvertInvariant.ToDouble(text));

    [Fact]
    public void RefusesWhatDoesNotFit()
    {
        Assert.Throws<FormatException>(() => ConvertInvariant.ToInt32("1e3"));
        Assert.Throws<OverflowException>(() => ConvertInvariant.ToInt32(2147483648L));
        // Current .NET parses such text to infinity without an error, so the converter itself has
        // to raise the overflow.
        Assert.Throws<OverflowException>(() => ConvertInvariant.ToDouble("1e400"));
        Assert.Throws<OverflowException>(() => ConvertInvariant.ToSingle("1e40"));
        // The spelling matters: "-Infinity" is read above, but the lower-case word is refused.
        Assert.Throws<FormatException>(() => ConvertInvariant.ToDouble("infinity"));
        Assert.Throws<InvalidCastException>(() => ConvertInvariant.ToInt32(new List<int>()));
        Assert.Throws<FormatException>(() => ConvertInvariant.ToBoolean("yes"));
    }

    /// <summary>
    /// A double is written with at most 15 significant digits and a float with 7, so 16777217.0f
    /// becomes 1.677722E+07.
    /// </summary>
    [Theory]
    [InlineData(0.1, "0.1")]
    [InlineData(1e15, "1E+15")]
    [InlineData(1.2345678901234568E+17, "1.23456789012346E+17")]
    [InlineData(0.1f, "0.1")]
    [InlineData(16777217.0f, "1.677722E+07")]
    [InlineData(-7L, "-7")]
    [InlineData(true, "True")]
    [InlineData(null, "")]
    public void WritesValues(object? value, string text) => Assert.Equal(text, StringUtil.ToStringInvariant(value));

    [Fact]
    public void ParsesWithDefaults()
    {
        // Parentheses mean a negative number, as in accounting.
        Assert.Equal(-1.5f, StringUtil.ParseFloat("(1.5)", 3));
        Assert.Equal(3, StringUtil.ParseFloat("1e99", 3));
        Assert.Equal(3, StringUtil.ParseInt("12.0", 3));
        Assert.True(StringUtil.ParseBool(null, true));
        // Only the exact member name is accepted. "c" differs in case and "4" is a number, though
        // it is the value of C, so both give the default A.
        Assert.Equal([Parts.C, Parts.A, Parts.A, Parts.A], new[] { "C", "c", "4", null }.Select(static name => EnumUtils.ParseSafe(name, Parts.A)));
        // A failed parse must also leave 0 in the out argument.
        Assert.False(StringUtil.TryParseInvariant("256", out byte tooLarge) || tooLarge != 0);
        Assert.True(StringUtil.TryParseInvariant("1,000.5", out decimal amount) && amount == 1000.5m);
    }

    [Theory]
    [InlineData(false, false, new[] { Parts.A, Parts.C })]
    [InlineData(true, false, new[] { Parts.None, Parts.A, Parts.C })]
    [InlineData(false, true, new[] { Parts.A, Parts.C, Parts.AC })]
    public void TakesFlagsApart(bool zero, bool unions, object expected) =>
        Assert.Equal((Parts[])expected, EnumUtils.GetFlags(Parts.AC, zero, unions));

    [Fact]
    public void AFailingHandlerDoesNotStopTheOthers()
    {
        var calls = new List<string>();
        Action<string> handlers = calls.Add;
        // A plain multicast call would stop at this handler and never reach the third one.
        handlers += _ => throw new InvalidOperationException();
        handlers += calls.Add;

        handlers.SafeInvoke(Log<ConversionTests>.Instance, "x");

        Assert.Equal(["x", "x"], calls);
    }
}
