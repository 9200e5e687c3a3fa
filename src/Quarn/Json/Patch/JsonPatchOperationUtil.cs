/*
 * Reads a patch by handing JsonPatchOperation.Parse to the list reader, and writes one as an array
 * of operations. The ToJson without a fragment makes one and calls the other.
 */
namespace Quarn.Core.JsonUtil;

/// <summary>Reads and writes whole patch documents.</summary>
public static class JsonPatchOperationUtil
{
    /// <summary>Null for null.</summary>
    public static List<JsonPatchOperation?>? Parse(string text) =>
        JsonReaderUtils.ParseList(new JsonReader(text), JsonPatchOperation.Parse);

    public static JsonFragment ToJson(IEnumerable<JsonPatchOperation>? operations)
    {
        var fragment = new JsonFragment();
        ToJson(operations, fragment);
        return fragment;
    }

    /// <summary>A missing list is written as null.</summary>
    public static void ToJson(IEnumerable<JsonPatchOperation>? operations, JsonFragment fragment)
    {
        if (operations is null)
        {
            fragment.WriteNull();
            return;
        }

        fragment.ArrayBegin();
        foreach (var operation in operations)
        {
            // An add, replace or test without a value throws here, with the array still open.
            operation.ToJson(fragment);
        }

        fragment.ArrayEnd();
    }
}
