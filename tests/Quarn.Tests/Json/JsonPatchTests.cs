/*
 * Checks that JSON Patch documents become operation objects and turn back into the same text, and
 * that wrong operations throw. A null list is read from and written as the literal null.
 */
namespace Quarn.Core.JsonUtil;

public class JsonPatchTests
{
    [Fact]
    public void ADocumentSurvivesReadingAndWriting()
    {
        // Covers the six operations of the standard. The comparison is exact, so the text has no
        // spaces and keeps its members in the order the writer uses.
        const string Document =
            """[{"op":"add","path":"/a/b","value":{"x":[1,"\u00e9"]}},{"op":"remove","path":"/a"},{"op":"replace","path":"/c","value":true},"""
            + """{"op":"copy","from":"/a","path":"/b"},{"op":"move","from":"/a","path":"/b"},{"op":"test","path":"/d","value":1.5}]""";

        var operations = JsonPatchOperationUtil.Parse(Document)!;

        Assert.Equal(Document, $"{JsonPatchOperationUtil.ToJson(operations!)}");
        // The value stays JSON text with its escape intact, not a decoded tree.
        Assert.Equal("""{"x":[1,"\u00e9"]}""", $"{Assert.IsType<JsonPatchOperationAdd>(operations[0]).Value}");
        Assert.Null(JsonPatchOperationUtil.Parse("null"));
        Assert.Equal("null", $"{JsonPatchOperationUtil.ToJson(null)}");
    }

    [Fact]
    public void AWrongOperationThrows()
    {
        // Operation names are case-sensitive: "Add" is not "add".
        Assert.Equal(
            "Unexpected operation type: Add",
            Assert.Throws<FormatException>(() => JsonPatchOperationUtil.Parse("""[{"op":"Add","path":"/a","value":1}]""")).Message);
        Assert.Throws<InvalidOperationException>(() => JsonPatchOperationUtil.Parse("""[{"op":"remove","path":null}]"""));
        Assert.Throws<ArgumentNullException>(() => new JsonPatchOperationAdd("/a", null).ToJson());
    }
}
