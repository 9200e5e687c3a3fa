namespace Quarn.Core.JsonUtil;

public abstract class JsonPatchValueOperation(string op, string? path, JsonFragment? value) : JsonPatchOperation(op, path)
{
    /// <summary>Null where a document that was read has none; such an operation cannot be written.</summary>
    public JsonFragment? Value { get; } = value;

    protected override void WriteMembers(JsonFragment fragment)
    {
        ArgumentNullException.ThrowIfNull(Value);
        base.WriteMembers(fragment);
        fragment.Put("value", Value);
    }
}
