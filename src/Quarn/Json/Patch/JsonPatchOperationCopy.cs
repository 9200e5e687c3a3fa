/*
 * Fixes the op name to "copy"; the base writes from, then path.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationCopy(string? from, string? path) : JsonPatchTransferOperation("copy", from, path);
