/*
 * Checks Json, the lenient reader and writer of plain object trees. The reader overlooks stray
 * commas and turns most broken text into null instead of throwing. The writer has a compact form
 * and a readable one, which treat a failing collection differently. Trees are compared through
 * Describe, which also shows the type of a number.
 */
using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Quarn.Core.JsonUtil;

public class JsonTests
{
    /// <summary>
    /// A point or an exponent makes a number a double, otherwise it is a long. A repeated key keeps
    /// its first place but takes the last value, an unknown escape such as \q is dropped, and text
    /// after the first value is ignored. An unreadable number becomes null alone, while a missing
    /// colon makes the whole result null.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1,"b":1.0,"c":1e3,"d":-7,"e":1e+5}""", "{a:1L,b:1D,c:1000D,d:-7L,e:100000D}")]
    [InlineData("""{"big":9007199254740993,"least":-9223372036854775808}""", "{big:9007199254740993L,least:-9223372036854775808L}")]
    [InlineData("""{"b":1,"a":[true,false,null,"x",{}],"b":2}""", "{b:2L,a:[True,False,null,'x',{}]}")]
    [InlineData("\"\\\"\\\\\\/\\b\\f\\n\\r\\t\\u00e9\\uD83D\\uDE00\\q!\"", "'\"\\/\b\f\n\r\té😀!'")]
    [InlineData("true false", "True")]
    // Forgiven.
    [InlineData("""{"a":1 "b":2,,}""", "{a:1L,b:2L}")]
    [InlineData("[1,,2,}3]", "[1L,2L,3L]")]
    [InlineData("""{"a":12x,"b":1.2.3,"c":99999999999999999999,"d":1e999,"e":3}""", "{a:null,b:null,c:null,d:null,e:3L}")]
    [InlineData("""{"a":{"x" 1},"b":2}""", "null")]
    // Malformed, cut off, or no JSON at all.
    [InlineData("""{"a" 1}""", "null")]
    [InlineData("[1,2", "null")]
    [InlineData("""[1,{"a":[2,"b""", "null")]
    [InlineData("\"abc", "null")]
    [InlineData("\"abc\\", "null")]
    [InlineData("[1:2]", "null")]
    [InlineData("nul", "null")]
    [InlineData("", "null")]
    [InlineData(null, "null")]
    public void TextBecomesATree(string? text, string tree)
    {
        Assert.Equal(tree, Describe(Json.Deserialize(text)));
        // A TextReader must give the same tree as a string, null included.
        Assert.Equal(tree, Describe(Json.Deserialize(text is null ? null : new StringReader(text))));
    }

    [Fact]
    public void ABrokenCodeUnitThrows()
    {
        Assert.Throws<FormatException>(() => Json.Deserialize("""["\u00zz"]"""));
        Assert.Throws<OverflowException>(() => Json.Deserialize("""["\u00"""));
    }

    [Fact]
    public void WhateverTheTextReadingEndsSoonAndStaysSmall()
    {
        foreach (var text in BrokenTexts.All())
        {
            BrokenTexts.AssertSmall(text, () => Json.Deserialize(text), typeof(FormatException), typeof(OverflowException));
        }
    }

    [Fact]
    public void ATreeBecomesCompactText()
    {
        // Keys need not be strings; 5 and 1.5 are turned into text. Doubles are written with fewer
        // digits than they hold, so 0.1 + 0.2 gives 0.3, and 1.0 becomes 1, which would be read
        // back as a long.
        var tree = new Dictionary<object, object?>
        {
            ["text"] = "a/\"\\\b\t\n\f\r\u0001\u007fé",
            [5] = new object?[] { null, true, 'c', DayOfWeek.Monday, new byte[] { 1, 2 }, new Hashtable() },
            [1.5] = new object[] { 0.1 + 0.2, 1f / 3, 1e20, double.NaN, 3m, ulong.MaxValue, -7, 1.0 },
            ["none"] = Array.Empty<int>(),
        };

        Assert.Equal(
            """{"text":"a/\"\\\b\t\n\f\r\u0001\u007f\u00e9","5":[null,true,"c","Monday",[1,2],{}],"1.5":[0.3,0.3333333,1E+20,NaN,3,18446744073709551615,-7,1],"none":[]}""",
            Json.Serialize(tree));
    }

    [Fact]
    public void ReadableTextBreaksLinesInsideObjects()
    {
        var tree = new Dictionary<string, object?>
        {
            ["a"] = 1,
            ["b"] = new object[] { 1, new Dictionary<string, object?> { ["c"] = 2 } },
            ["d"] = new Dictionary<string, object?>(),
        };

        // Arrays stay on one line, and an empty object still gets a blank line.
        Assert.Equal("{\n\t\"a\" : 1,\n\t\"b\" : [1,{\n\t\t\"c\" : 2\n\t}],\n\t\"d\" : {\n\n\t}\n}", $"{new JsonToStringWrapper(tree)}");
    }

    [Fact]
    public void AFailingCollectionFailsTheTextButNotTheLogLine()
    {
        var lines = new List<string>();
        void Keep(string text, string stackTrace, ConsoleEntryKind kind) => lines.Add(text);
        var tree = new object[] { 1, Failing() };

        // The event is static, so the handler has to be removed even when an assertion fails.
        EngineConsole.Written += Keep;
        try
        {
            Assert.Throws<InvalidOperationException>(() => Json.Serialize(tree));
            // Stands before the readable call, which may log as well.
            Assert.Single(lines);
            // The readable form keeps what was written before the error and closes its brackets.
            Assert.Equal("[1,[2]]", Json.SerializeHumanReadable(tree));
        }
        finally
        {
            EngineConsole.Written -= Keep;
        }

        Assert.All(lines, line => Assert.StartsWith("QMiniJSON SerializeArray threw an exception: gone", line));
    }

    /// <summary>
    /// Fails after the first element, when part of the array has already been written.
    /// </summary>
    private static IEnumerable<int> Failing()
    {
        yield return 2;
        throw new InvalidOperationException("gone");
    }

    /// <summary>
    /// The suffixes L and D tell 1 from 1.0, which would otherwise print alike. Booleans fall
    /// through to the last case and print as True or False.
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        null => "null",
        string text => $"'{text}'",
        long number => string.Create(CultureInfo.InvariantCulture, $"{number}L"),
        double number => string.Create(CultureInfo.InvariantCulture, $"{number}D"),
        Dictionary<string, object?> map => $"{{{string.Join(',', map.Select(pair => $"{pair.Key}:{Describe(pair.Value)}"))}}}",
        List<object?> list => $"[{string.Join(',', list.Select(Describe))}]",
        _ => $"{value}",
    };
}
