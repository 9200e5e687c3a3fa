/*
 * Checks JsonFragment, which builds JSON text from a series of calls. It remembers the open
 * objects and arrays, sets commas and layout itself, and refuses a call that does not fit.
 * Serialized text can be fed in as well; it is checked on the way and can open groups that later
 * calls close. Sample builds a common document, and AssertRefused runs a series of calls whose
 * last one must throw.
 */
using System.Text;

namespace Quarn.Core.JsonUtil;

public class JsonWriterTests
{
    [Fact]
    public void MembersAndElementsAreSetApart()
    {
        Assert.Equal("""{"a":1,"b":[true,{}],"c":null}""", $"{Sample(prettyPrint: false)}");
        // Unlike the readable text of Json, arrays are broken into lines too, the colon has no
        // spaces, and an empty object holds an indented blank line.
        Assert.Equal("{\n\t\"a\":1,\n\t\"b\":[\n\t\ttrue,\n\t\t{\n\t\t\t\n\t\t}\n\t],\n\t\"c\":null\n}", $"{Sample(prettyPrint: true)}");
    }

    [Fact]
    public void ValuesHaveTheirExactForm()
    {
        var fragment = new JsonFragment();
        fragment.ArrayBegin();
        fragment.Write(1.0);
        fragment.Write(0.1f);
        fragment.Write(1e20);
        fragment.Write(1 / 3.0);
        fragment.Write(double.NaN);
        fragment.Write(long.MinValue);
        fragment.Write("\"\\/\b\f\n\r\t\u0001\u007fé");
        fragment.ArrayEnd();

        Assert.Equal("""[1,0.1,1E+20,0.333333333333333,NaN,-9223372036854775808,"\"\\/\b\f\n\r\t\u0001\u007Fé"]""", $"{fragment}");
    }

    [Fact]
    public void AValueOutOfPlaceThrows()
    {
        AssertRefused("Attempted to write a value when an object key was expected.", fragment => fragment.ObjectBegin(), fragment => fragment.Write(1));
        // The key "a" is used up by the inner object, which needs a key of its own before a value.
        AssertRefused(
            "Attempted to write a value when an object key was expected.",
            fragment => fragment.ObjectBegin(),
            fragment => fragment.ObjectKey("a"),
            fragment => fragment.ObjectBegin(),
            fragment => fragment.Write(1));
        AssertRefused("Attempted to end an array while not in an array.", fragment => fragment.ArrayEnd());
        // An end must fit the innermost open group.
        AssertRefused("Attempted to end an object while inside an array.", fragment => fragment.ArrayBegin(), fragment => fragment.ObjectEnd());
    }

    [Fact]
    public void SerializedTextTakesTheLayoutAndTheGroupsOfTheWriter()
    {
        var fragment = new JsonFragment("""{ "a" : [ 1, 2.5e-3, -0, "\\\"\u00e9" , {"b": null}, true """);
        fragment.ArrayEnd();
        // Blank text adds nothing, not even a comma.
        fragment.WriteSerialized(" \n");
        // A key with its value may come as bare text; the comma before it is set by the writer.
        fragment.WriteSerialized("\"c\" : false");
        fragment.Put("d", 1);
        fragment.ObjectEnd();

        Assert.Equal("""{"a":[1,2.5e-3,-0,"\\\"\u00e9",{"b":null},true],"c":false,"d":1}""", $"{fragment}");
        Assert.Equal("[\n\t1,\n\t2\n]", $"{new JsonFragment("[1, 2]", prettyPrint: true)}");
    }

    /// <summary>
    /// Indexes count from zero in the text handed in. An unknown escape is reported at its
    /// backslash, a wrong hex digit at the digit itself. The 9 in the last case is the character
    /// code of the tab.
    /// </summary>
    [Theory]
    [InlineData("[1,]", "Serialized JSON string will unexpectedly terminate an array at index 3")]
    [InlineData("[1}", "Serialized JSON string will unexpectedly terminate an object at index 2")]
    [InlineData("[1,2,", "Ending comma in serialized JSON string")]
    [InlineData("\"abc", "String unterminated in serialized JSON string")]
    [InlineData("1.2.3", "Serialized json string has an unexpected decimal at index 3")]
    [InlineData("1e5e6", "Serialized JSON string has a number with multiple exponents at index 3")]
    [InlineData("1-2", "Serialized json string has - not at beginning or immediately after exponent at index 1")]
    [InlineData("1 2", "Unexpected number start 2 in serialized json string at index 2")]
    [InlineData("[:", "Unexpected colon not after a string terminator for an object key at index 1")]
    [InlineData("[\"a\":1]", "Unexpected colon not after a string terminator for an object key at index 4")]
    [InlineData("nul", "Unexpected token in serialized JSON string at index 0")]
    [InlineData("\"\\q\"", "Unexpected escape sequence \\q in JSON string at index 1")]
    [InlineData("\"\\u00z0\"", "Unexpected character z where hex digit expected in serialized JSON string at index 5")]
    [InlineData("\"a\tb\"", "Unescaped control character 9 found in JSON string at index 2")]
    public void BrokenSerializedTextIsNamed(string json, string problem) =>
        Assert.Equal($"{problem}.  String: {json}", Assert.Throws<ArgumentException>(() => new JsonFragment(json)).Message);

    [Fact]
    public void WhateverTheTextCheckingEndsSoonAndStaysSmall()
    {
        foreach (var text in BrokenTexts.All())
        {
            // Indentation grows with depth: 100,000 nested arrays written out in full would need
            // about five billion tabs, far beyond the memory bound.
            BrokenTexts.AssertSmall(text, () => new JsonFragment(text, prettyPrint: true), typeof(ArgumentException));
        }
    }

    [Fact]
    public void FragmentsEqualByText()
    {
        var (one, other) = (Sample(prettyPrint: false), Sample(prettyPrint: false));
        Assert.True(one.Equals(other));
        // A string with the same text is not equal to a fragment.
        Assert.False(one.Equals((object)$"{other}"));

        other.Put("e", one);
        Assert.False(one.Equals(other));
        var builder = new StringBuilder("-");
        // Appends to the builder and keeps the dash already in it.
        one.WriteTo(builder);
        Assert.Equal($"-{one}", $"{builder}");
    }

    private static JsonFragment Sample(bool prettyPrint)
    {
        var fragment = new JsonFragment(prettyPrint);
        fragment.ObjectBegin();
        fragment.Put("a", 1);
        fragment.ObjectKey("b");
        fragment.ArrayBegin();
        fragment.Write(true);
        fragment.ObjectBegin();
        fragment.ObjectEnd();
        fragment.ArrayEnd();
        // The cast tells the compiler which type the null has when it picks an overload.
        fragment.Put("c", (string?)null);
        fragment.ObjectEnd();
        return fragment;
    }

    /// <summary>
    /// Takes at least one step. Those before the last must succeed, as an exception there leaves
    /// this method and fails the test.
    /// </summary>
    private static void AssertRefused(string message, params Action<JsonFragment>[] steps)
    {
        var fragment = new JsonFragment();
        foreach (var step in steps[..^1])
        {
            step(fragment);
        }

        Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => steps[^1](fragment)).Message);
    }
}
