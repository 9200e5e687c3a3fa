/*
 * Pins the binary form of string tables and its handling of damaged input. Table is a handwritten
 * sample that must be read into the expected texts and written back to the same bytes; the merge
 * and damage tests reuse it. Damaged copies go through Read, which also limits memory use, and
 * those that still load go on to UseEveryText. Table is shared and must not be changed in place,
 * so the damage test works on copies.
 */
using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

public class StringBinarySerializerTests
{
    // Two texts in the bundle "B": k = "a", named parameter n = 0, asks for a feminine value, and has the form "b" for plurals; e = "".
    private static readonly byte[] Table =
    [
        1, 5, (byte)'a', 0, (byte)'b', 0, 0, 1, 1, (byte)'B', 2,
        1, (byte)'k', 0, 0x80, 0x80, 0x80, 4, 1, 2, 1, 1, 0x80, 0x20, 2, 1, 1, (byte)'n', 0,
        1, (byte)'e', 4, 0, 0, 0, 0,
    ];

    [Fact]
    public void TheFormatIsFixed()
    {
        // Reading is checked against bytes written by hand, not against the serializer's own
        // output, so a matching mistake in reading and writing would still show.
        var package = StringBinarySerializer.Deserialize(new MemoryStream(Table)).SuccessValue;

        var text = package.Find("B", "k")!;
        Assert.Equal("a", package.GetString(text.Value));
        Assert.True(text.Attributes.IsObject);
        Assert.Equal(Gender.Feminine, text.GetReplacementAttributes(0).Gender);
        Assert.Equal(Plural.Plural, text.Variations[0].Attributes[0].Plural);
        Assert.Equal("b", package.GetString(text.Variations[0].StringValue));
        Assert.Equal(0, text.NamedParameters!["n"]);
        Assert.Equal("", package.GetString(package.Find("B", "e")!.Value));

        var written = new MemoryStream();
        StringBinarySerializer.Serialize(package, written);
        // Writing must restore the exact bytes, so a change to the format, even one that reader
        // and writer agree on, fails here.
        Assert.Equal(Table, written.ToArray());
    }

    [Fact]
    public void AttributesHaveATextForTranslatorsTools()
    {
        // The names are given in another order than they are printed in, so the printed order does
        // not depend on the input. The verbose text ends with a space.
        var attributes = default(LocStringAttributes).With("fem,definite,genitive,plural");
        Assert.Equal(("Q34", "Definite Genitive Plural Feminine "), (attributes.ToString(), attributes.ToVerboseString()));
        // The second argument is the index at which reading starts. From 2 the dots are skipped
        // and the dash does no harm; from 3 the Q is missed and the result is the default value.
        Assert.Equal(attributes, new LocStringAttributes("..Q3-4", 2));
        Assert.Equal(default, new LocStringAttributes("..Q3-4", 3));
    }

    [Fact]
    public void MergedTextsKeepTheirWordsAndLaterOnesWin()
    {
        // A text's value is looked up through its package, so merged values must still resolve in
        // the receiving package, those of variations included. The old k is replaced as a whole
        // and x, absent from Table, survives.
        var package = new LocPackage();
        new LocText("old").AddTo(package, "B", "k");
        new LocText("kept").AddTo(package, "B", "x");

        package.Merge(StringBinarySerializer.Deserialize(new MemoryStream(Table)).SuccessValue);

        Assert.Equal("a", package.GetString(package.Find("B", "k")!.Value));
        Assert.Equal("b", package.GetString(package.Find("B", "k")!.Variations[0].StringValue));
        Assert.Equal("kept", package.GetString(package.Find("B", "x")!.Value));
    }

    [Fact]
    public void DamagedTablesAreErrors()
    {
        // The version is checked before anything else, so a single byte is enough to get this
        // error.
        var newer = StringBinarySerializer.Deserialize(new MemoryStream([2])).ErrorInfo!;
        Assert.Equal((DeserializationError.WrongVersion, "Expected locale version 1, found 2"), (newer.Error, newer.Message));

        // Each cut, from no bytes at all to all but the last, must give an error and not a shorter
        // package.
        for (var length = 0; length < Table.Length; length++)
        {
            Assert.Equal(DeserializationError.InvalidFormat, Read(Table[..length]).ErrorValue);
        }

        // The seed makes a failing run repeatable. The upper bound of Next is exclusive, so a copy
        // gets one to three changes.
        var random = new Random(5);
        for (var i = 0; i < 50_000; i++)
        {
            var bytes = (byte[])Table.Clone();
            for (var changes = random.Next(1, 4); changes > 0; changes--)
            {
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            }

            // Some changes leave a valid table, for instance another letter in a text. Such a
            // package has to be usable as well.
            if (Read(bytes) is { IsSuccessful: true } result)
            {
                UseEveryText(result.SuccessValue);
            }
        }
    }

    /// <summary>
    /// Deserializes and checks that this thread allocated at most 100,000 bytes meanwhile, so a
    /// damaged length of, say, a billion must be refused before memory is reserved for it. An
    /// exception would fail the test too, since errors are expected as results.
    /// </summary>
    private static Result<LocPackage, DeserializationError> Read(byte[] bytes)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var result = StringBinarySerializer.Deserialize(new MemoryStream(bytes));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        return result;
    }

    /// <summary>
    /// Asserts nothing itself: it passes when choosing a variation and fetching its string throw
    /// for none of the texts.
    /// </summary>
    private static void UseEveryText(LocPackage package)
    {
        foreach (var text in package.Bundles.Values.SelectMany(static strings => strings.Values))
        {
            package.GetString(text.GetBestVariation(ignoreCase: true, [default]));
        }
    }
}
