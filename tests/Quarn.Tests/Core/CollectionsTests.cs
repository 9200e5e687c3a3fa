/*
 * Checks the helpers that read typed values from parsed JSON dictionaries, and some for plain
 * sequences. The getters come in families that differ in how they treat a missing, null or
 * unconvertible value: some return a default, others throw. Parse supplies the dictionaries, and
 * FailedChecks collects broken preconditions where a getter reports instead of throwing.
 */
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

using Json = Quarn.Core.JsonUtil.Json;

public sealed class CollectionsTests
{
    /// <summary>
    /// Halves round to the even neighbour, so 12.5 gives 12 and 13.5 gives 14. A quoted number must
    /// be whole, and 2147483648 is one above the largest int, so both of those fall back to -1.
    /// </summary>
    [Theory]
    [InlineData("12.5", 12)]
    [InlineData("13.5", 14)]
    [InlineData("true", 1)]
    [InlineData("\" 42 \"", 42)]
    [InlineData("\"12.5\"", -1)]
    [InlineData("2147483648", -1)]
    [InlineData("null", -1)]
    [InlineData("[]", -1)]
    public void ReadsAnIntOrTheDefault(string json, int expected) => Assert.Equal(expected, Parse($$"""{"k":{{json}}}""").GetInt("k", -1));

    [Fact]
    public void ReadsOtherTypesOfAnObject()
    {
        var dict = Parse("""{"n":7,"f":false,"none":null,"o":{"a":1},"l":[1,"2","x",null,2.5]}""");

        Assert.Equal("7", dict.GetString("n"));
        Assert.Equal("False", dict.GetString("f"));
        Assert.Null(dict.GetNullableLong("none"));
        // Unlike GetString, this getter does not convert: the number 7 is there, yet asking for an
        // int gives 0.
        Assert.Equal(0, dict.GetOrDefault<int>("n"));
        Assert.Equal(1, dict.GetDictionaryOrDefault("o").GetLong("a"));
        Assert.Empty(dict.GetDictionaryOrDefault("l"));
        // Five elements give four numbers: 2.5 rounds to 2, and of "x" and null only one leaves a
        // 0.
        Assert.Equal([1, 2, 0, 2], dict.GetList<int>("l")!);
        Assert.Equal(["1", "2", "x", "", "2.5"], dict.GetListOrDefault<string>("l"));
        Assert.Equal("{ n = 7, f = False, none = null, o = { a = 1 }, l = [ 1, 2, x, null, 2.5 ] }", CollectionsUtil.GetContentsAsString(dict));
    }

    [Fact]
    public void WhatMustBeThereThrowsWhenItIsNot()
    {
        var dict = Parse("""{"none":null,"l":["x"]}""");

        Assert.Equal("The given dictionary does not have an entry for k", Assert.Throws<Exception>(() => dict.GetDoubleOrThrow("k")).Message);
        Assert.Equal("The value for none in the dictionary was null.", Assert.Throws<Exception>(() => dict.GetLongOrThrow("none")).Message);
        Assert.Contains(" is not of type ", Assert.Throws<Exception>(() => dict.GetDictionaryOrThrow("l")).Message);
        // An element that does not convert is not skipped here; its FormatException reaches the
        // caller.
        Assert.Throws<FormatException>(() => dict.GetListOrThrow<int>("l"));

        using var failures = new FailedChecks();
        // A null key is a failed check, not an exception: the call reports once and returns 0.
        Assert.Equal(0, dict.GetIntOrThrow(null!));
        Assert.Single(failures);
    }

    [Fact]
    public void ForEachSkipsWhatIsNullOrDoesNotConvert()
    {
        var seen = new List<string>();
        Parse("""{"a":1,"b":"x","c":null,"d":"7"}""").SafeForEach<long>((key, value) => seen.Add($"{key}{value}"));
        Assert.Equal(["a1", "d7"], seen);
    }

    [Fact]
    public void SequenceHelpersTakePlainSequencesAndNulls()
    {
        int[] numbers = [3, 1, 2];
        Assert.Equal(1, numbers.MinNoLinq((a, b) => a.CompareTo(b)).Value);
        // Five elements from index 2 of a three-element array are cut to the one that exists,
        // while the same range on a List throws.
        Assert.Equal([2], CollectionsUtil.GetRange(numbers, 2, 5));
        Assert.Throws<ArgumentException>(() => CollectionsUtil.GetRange(numbers.ToList(), 2, 5));
        Assert.True(((int[]?)null).IsEmpty() && ((int[]?)null).CountElements() == 0);
        Assert.False(CollectionsUtil.SameContents(new Dictionary<int, int> { [1] = 1 }, new Dictionary<int, int> { [1] = 2 }));
    }

    /// <summary>
    /// The cast demands a JSON object at the root; the tests pass nothing else.
    /// </summary>
    private static Dictionary<string, object?> Parse(string json) => (Dictionary<string, object?>)Json.Deserialize(json)!;
}
