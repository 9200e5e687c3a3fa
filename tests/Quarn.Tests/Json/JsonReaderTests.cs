/*
 * Checks the forward-only JsonReader. A caller opens an object, then alternates ReadKey with one
 * read or skip of the value until the key is null. Strings come back as JsonString, which stays
 * escaped until it is compared or converted, so a bad escape shows up only then. Further tests pin
 * down number conversion, error messages and places, and the cost of broken text.
 */
namespace Quarn.Core.JsonUtil;

public class JsonReaderTests
{
    /// <summary>
    /// AssertSmall compares exact types, so ArgumentOutOfRangeException must be listed beside its
    /// base class ArgumentException.
    /// </summary>
    private static readonly Type[] Errors =
        [typeof(ParseException), typeof(ArgumentException), typeof(IndexOutOfRangeException), typeof(ArgumentOutOfRangeException)];

    [Fact]
    public void ARecordIsReadMemberByMember()
    {
        // The comma after true is missing on purpose: ReadKey gets over that, whereas ReadObject
        // refuses [1 2] in a test below.
        var reader = new JsonReader(
            """
             { "id" : 12, "na\u006de":"a\"b", "unknown":{"x":[1,{"y":null}]}, "rate":-1.5e3,
               "isNew":true "none":null, "tags":["a","b"], "empty":[] }
            """);

        Assert.True(reader.ReadObjectStart());
        Assert.Equal("id", $"{reader.ReadKey()}");
        Assert.Equal(12, reader.ReadInt());
        Assert.Equal("name", $"{reader.ReadKey()}");
        Assert.Equal("a\"b", reader.ReadString().ToString());
        Assert.Equal("unknown", $"{reader.ReadKey()}");
        // The copy keeps its own position. The original skips the value, and the copy can still
        // read it at the end.
        var bookmark = new JsonReader(reader);
        reader.IgnoreObject();
        Assert.Equal("rate", $"{reader.ReadKey()}");
        Assert.Equal(-1500, reader.ReadFloat());
        Assert.Equal("isNew", $"{reader.ReadKey()}");
        Assert.True(reader.ReadBool());
        Assert.Equal("none", $"{reader.ReadKey()}");
        // A null gives false and is consumed, so the next call is ReadKey and there is no object
        // to leave.
        Assert.False(reader.ReadObjectStart());
        Assert.Equal("tags", $"{reader.ReadKey()}");
        Assert.Equal(["a", "b"], JsonReaderUtils.ParseList(reader, element => element.ReadString().ToString()!));
        Assert.Equal("empty", $"{reader.ReadKey()}");
        Assert.Equal([], reader.ReadList()!);
        Assert.Null(reader.ReadKey());

        Assert.Equal("""{"x":[1,{"y":null}]}""", Json.Serialize(bookmark.ReadObject()));
    }

    /// <summary>
    /// Integers are clamped to the int range and lose their fraction towards zero: -2147483649
    /// gives int.MinValue and -3.75 gives -3. A double cannot hold 9007199254740993, which becomes
    /// 9007199254740992, and a lone minus counts as 0.
    /// </summary>
    [Theory]
    [InlineData("2147483647", 2147483647, 2147483647d)]
    [InlineData("-2147483649", int.MinValue, -2147483649d)]
    [InlineData("9007199254740993", int.MaxValue, 9007199254740992d)]
    [InlineData("-3.75", -3, -3.75)]
    [InlineData("1E-2", 0, 0.01)]
    [InlineData("007", 7, 7d)]
    [InlineData("-", 0, 0d)]
    [InlineData("1.", 1, 1d)]
    [InlineData("1e127", int.MaxValue, 1e127)]
    [InlineData("1e400", int.MaxValue, double.PositiveInfinity)]
    public void NumbersPassThroughADouble(string text, int integer, double number)
    {
        // A space, a brace and a comma must each end the number.
        Assert.Equal(number, new JsonReader(text + " ").ReadDouble());
        Assert.Equal(integer, new JsonReader(text + "}").ReadInt());
        // A long goes through a double too and loses the same digits.
        Assert.Equal((long)number, new JsonReader(text + ",").ReadLong());
    }

    [Theory]
    [InlineData("""{"a":1,}""", "Unexpected token 'ObjectEnd' expected 'String'")]
    [InlineData("""{"a" 1}""", "Unexpected token 'Number' expected 'Colon'")]
    [InlineData("[1 2]", "Unexpected token 'Number' expected 'Comma'")]
    [InlineData("[1,]", "Unexpected token: ArrayEnd")]
    [InlineData("[1e+5]", "Unexpected character after number")]
    [InlineData("[nul]", "Unexpected string when null expected at '1'")]
    [InlineData("[falsy]", "Unexpected string when bool expected at '1'")]
    public void WrongTextIsNamed(string text, string message)
    {
        Assert.Equal(message, Assert.Throws<ParseException>(() => new JsonReader(text).ReadObject()).Message);
        // Skipping a value must find the same faults as reading it.
        Assert.Equal(message, Assert.Throws<ParseException>(() => new JsonReader(text).IgnoreObject()).Message);
    }

    [Fact]
    public void AnErrorTellsItsPlace()
    {
        var error = Assert.Throws<ParseException>(() => new JsonReader("{\n\t\"a\":1,\n\t\"b\":?}").ReadObject());

        // The place is (column, line): the question mark is the sixth character of its line, and
        // the third line is number 2, counted from zero. The excerpt shows line breaks and tabs as
        // spaces and puts a caret behind the faulty character.
        Assert.Equal("(6,2) {  \"a\":1,  \"b\":?^}", $"{error.Location}");
        Assert.Equal("?", error.LastToken);
    }

    [Fact]
    public void StringsCompareWhileStillEscaped()
    {
        var escaped = Read("""A\u0042\/""");

        Assert.True(escaped == "AB/");
        Assert.False(escaped == "AB" || escaped == "AB/C" || escaped == "AC/");
        // The escaped form has 1 + 6 + 2 = 9 characters, the decoded one 3.
        Assert.Equal((9, 3, "AB/"), (escaped.EscapedLength, escaped.Length, escaped.ToString()));
        Assert.Equal(escaped.GetHashCode(), Read("AB/").GetHashCode());
        // Both decode to AB/ and share a hash code, but two JsonStrings with different escapes are
        // not equal.
        Assert.False(escaped == Read("AB/"));
        Assert.True(Read("AB/") == new JsonString("AB/"));
        Assert.Equal("😀\\", Read("""\uD83D\uDE00\\""").ToString());
        Assert.True(Read("") == "" && Read("").IsEmpty);
    }

    [Fact]
    public void ABrokenEscapeIsNamedWithoutGivingAwaySecrets()
    {
        var text = """{"token":"hidden","a":"\q","b":"\u00z0"}""";
        var reader = new JsonReader(text);
        // Reading the members does not decode them, so both bad escapes go unnoticed here.
        var members = JsonReaderUtils.ParseDictionary(reader, static value => value.ReadString()!.Value)!;

        // The position counts in the unmasked text, where q has index 24; the masked text in the
        // message is shorter.
        Assert.Equal(
            """Invalid escape sequence 'q' at pos 24.  String: {"token":***,"a":"\q","b":"\u00z0"}""",
            Assert.Throws<ArgumentException>(() => members["a"] == "x").Message);
        Assert.StartsWith("Invalid hex character at position 36.", Assert.Throws<ArgumentException>(() => members["b"].ToString()).Message);
    }

    [Fact]
    public void WhateverTheTextReadingEndsSoonAndStaysSmall()
    {
        foreach (var text in BrokenTexts.All())
        {
            BrokenTexts.AssertSmall(text, () => new JsonReader(text).ReadObject(), Errors);
            BrokenTexts.AssertSmall(text, () => new JsonReader(text).IgnoreObject(), Errors);
        }
    }

    /// <summary>
    /// Adds only the quotes, so the argument is raw JSON with its escapes.
    /// </summary>
    private static JsonString Read(string escaped) => new JsonReader($"\"{escaped}\"").ReadString()!.Value;
}
