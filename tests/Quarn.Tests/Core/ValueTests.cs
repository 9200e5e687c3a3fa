/*
 * Checks the small value types: Option, Either, and the ids of players and networks. The tests pin
 * down when two values are equal, how they print, and what null or bad input turns into.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Core;

public sealed class ValueTests
{
    [Fact]
    public void OptionsEqualByValueAlone()
    {
        // Equality ignores whether a value was set, so None equals Some of the default.
        Assert.Equal(Option<int>.None(), Option<int>.Some(0));
        // The operator of Option must be reached with an object on the left too; comparing
        // references would give false.
        Assert.True((object)Option<int>.Some(0) == Option<int>.None());
        Assert.True(null! != Option<string?>.None());
        Assert.NotEqual(Option<int>.Some(1), Option<int>.Some(2));
    }

    [Fact]
    public void ANullIsAValueOnlyWhenSaidSo()
    {
        Assert.Equal("Some()", Option<string?>.Some(null).ToString());
        Assert.True(Option<string?>.Create(null).IsEmpty);
        // The first element decides even if it is null; the search does not go on to "b".
        Assert.True(new string?[] { null, "b" }.FirstOption().IsEmpty);
        // Map counts a null result as a value, whereas Create turns null into None.
        Assert.True(Option<int>.Some(1).Map(_ => (string?)null).IsSet);
        Assert.True(Option<string>.Some("a").FlatLookup<int>(null).IsEmpty);
        Assert.Equal(["a", "b"], new[] { Option<string>.Some("a"), Option<string>.None(), Option<string>.Some("b") }.Flatten());
    }

    [Fact]
    public void AnEitherHoldsOneSide()
    {
        Either<int, string> left = 5;
        Either<int, string> right = "5";

        Assert.Equal("Either(Left(5))", left.ToString());
        Assert.Equal(Either<int, string>.Left(5), left);
        // The number 5 and the text "5" sit on different sides.
        Assert.NotEqual(left, right);
        Assert.Equal("5!", right.Match(number => "number", text => text + "!"));
    }

    /// <summary>
    /// Zero, negative numbers, non-numbers and values past long.MaxValue, such as
    /// 9223372036854775808, all give 0 and one report.
    /// </summary>
    [Theory]
    [InlineData("42", 42)]
    [InlineData("0", 0)]
    [InlineData("-7", 0)]
    [InlineData("x", 0)]
    [InlineData("9223372036854775808", 0)]
    public void ABadPlayerIdIsEmptyAndReportedOnce(string text, long value)
    {
        using var failures = new FailedChecks();

        Assert.Equal(value, new Pid(text).Value);
        Assert.Equal(value == 0 ? 1 : 0, failures.Count);
    }

    [Fact]
    public void NetworkIdsCompareAsText()
    {
        Assert.Equal("not set", new Snuid("1").ToString());
        // Text order: "10" comes before "9" because '1' is less than '9'.
        Assert.True(new Snuid("10") < new Snuid("9"));
        Assert.True(default(Snuid) < new Snuid("10"));
        Assert.Equal("snid = Facebook, qid = 7", new QidInfo(Snid.Facebook, new Qid(7)).ToString());
    }
}
