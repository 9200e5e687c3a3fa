/*
 * Checks JSON writing that is spread over slices. Serializer.Serialize hands back steps and fills
 * the given builder while they are enumerated; the static Serialize does the same work in one
 * call. Both must give the text that Json gives, and the strict Deserialize must throw on broken
 * input.
 */
using System.Text;

namespace Quarn.Core.JsonUtil;

public class JsonCoroutineTests
{
    [Fact]
    public void ALargeTreeTakesSeveralSlicesAndGivesTheUsualText()
    {
        var tree = new Dictionary<string, object?>
        {
            ["rows"] = Enumerable.Range(0, 200_000).Select(i => new object?[] { i, "é", null }).ToList(),
            ["none"] = new Dictionary<string, object?>(),
        };
        var (sliced, whole) = (new StringBuilder(), new StringBuilder());

        // Count walks through all steps and so drives the writing to its end.
        var slices = new JsonCoroutine.Serializer(tree, sliced) { MakeHumanReadable = true }.Serialize().Count();
        JsonCoroutine.Serialize(tree, whole);

        Assert.True(slices > 0);
        Assert.Equal(Json.SerializeHumanReadable(tree), $"{sliced}");
        Assert.Equal(Json.Serialize(tree), $"{whole}");
    }

    [Fact]
    public void AListThatChangesBetweenSlicesIsReported()
    {
        var list = new List<int> { 1 };
        var tree = new object[] { list, Changing(list) };

        // The sliced form hands the error out as a step, where the static call throws it.
        Assert.IsType<InvalidOperationException>(new JsonCoroutine.Serializer(tree, new StringBuilder()).Serialize().Last(step => step is not null));
        Assert.Throws<InvalidOperationException>(() => JsonCoroutine.Serialize(tree, new StringBuilder()));
    }

    [Fact]
    public void TheStrictReaderThrows()
    {
        Assert.Equal([1500.0, 7L], Assert.IsType<List<object?>>(JsonCoroutine.Deserialize("[1.5e3,7]")));
        Assert.Throws<OverflowException>(() => JsonCoroutine.Deserialize("[1,"));
        // The decimal point makes a number a double: 1.5e3 is read, but 2e3 without a point is
        // refused.
        Assert.Throws<FormatException>(() => JsonCoroutine.Deserialize("[2e3]"));
        Assert.Null(JsonCoroutine.Deserialize(""));
    }

    /// <summary>
    /// Adds to the list it is walking through, so asking for the second item throws. By then the
    /// list itself, the first element of the tree, has been written.
    /// </summary>
    private static IEnumerable<int> Changing(List<int> list)
    {
        foreach (var item in list)
        {
            yield return item;
            list.Add(item);
        }
    }
}
