/*
 * Keeps loose JSON data as the contents of a regular blob, for the base class to fetch and write.
 */
using Quarn.Core.JsonUtil;

namespace TransactionSystem;

/// <summary>A JSON object.</summary>
public sealed class RawRegularBlob(bool fetchOnClient) : RegularBlob<Dictionary<string, object?>>(fetchOnClient)
{
    /// <summary>
    /// JSON that isn't an object, such as a list, gives null contents.
    /// </summary>
    protected override Dictionary<string, object?>? Decode(string text) => Json.Deserialize(text) as Dictionary<string, object?>;

    protected override string Encode(Dictionary<string, object?>? contents) => Json.Serialize(contents);
}
