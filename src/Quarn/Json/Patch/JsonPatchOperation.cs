/*
 * Reads one patch operation and writes it back. Parse gathers the members and then picks the
 * subclass by the op name; ToJson writes the op and leaves the rest to WriteMembers, which
 * subclasses extend.
 */
namespace Quarn.Core.JsonUtil;

/// <summary>One operation of a JSON Patch document (RFC 6902). It is carried, not executed.</summary>
public abstract class JsonPatchOperation(string op, string? path)
{
    public string? Path { get; } = path;

    /// <summary>Null for null.</summary>
    public static JsonPatchOperation? Parse(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        // Members may come in any order, so the subclass is chosen only after the last one. A
        // missing op stays empty and ends in the FormatException below.
        var op = "";
        string? path = null;
        string? from = null;
        JsonFragment? value = null;
        while (reader.ReadKey() is { } key)
        {
            if (key == "op")
            {
                // A null op fails here, as a null path does below, while a null from is accepted.
                op = reader.ReadString()!.Value.ToString();
            }
            else if (key == "from")
            {
                from = reader.ReadString()?.ToString();
            }
            else if (key == "path")
            {
                path = reader.ReadString()!.Value.ToString();
            }
            else if (key == "value")
            {
                // The value is read as a tree and serialized again, so the operation holds it as a
                // fragment of its own.
                value = reader.ReadObject() is { } tree ? new JsonFragment(Json.Serialize(tree)) : value;
            }
            else
            {
                // Moves the reader past the unknown member's value, so that the next ReadKey finds
                // a key.
                reader.IgnoreObject();
            }
        }

        return op switch
        {
            "add" => new JsonPatchOperationAdd(path, value),
            "remove" => new JsonPatchOperationRemove(path),
            "replace" => new JsonPatchOperationReplace(path, value),
            "copy" => new JsonPatchOperationCopy(from, path),
            "move" => new JsonPatchOperationMove(from, path),
            "test" => new JsonPatchOperationTest(path, value),
            _ => throw new FormatException($"Unexpected operation type: {op}"),
        };
    }

    public JsonFragment ToJson()
    {
        var fragment = new JsonFragment();
        ToJson(fragment);
        return fragment;
    }

    public void ToJson(JsonFragment fragment)
    {
        fragment.ObjectBegin();
        fragment.Put("op", op);
        WriteMembers(fragment);
        fragment.ObjectEnd();
    }

    /// <summary>
    /// Overrides call this for the path and add their own member before or after it.
    /// </summary>
    protected virtual void WriteMembers(JsonFragment fragment) => fragment.Put("path", Path);
}
