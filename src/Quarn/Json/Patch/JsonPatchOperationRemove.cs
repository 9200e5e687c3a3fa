/*
 * Fixes the op name to "remove" and needs only a path.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationRemove(string? path) : JsonPatchOperation("remove", path);
