/*
 * Holds the source location that copy and move have besides their path, and writes it first.
 */
namespace Quarn.Core.JsonUtil;

public abstract class JsonPatchTransferOperation(string op, string? from, string? path) : JsonPatchOperation(op, path)
{
    public string? From { get; } = from;

    protected override void WriteMembers(JsonFragment fragment)
    {
        fragment.Put("from", From);
        base.WriteMembers(fragment);
    }
}
