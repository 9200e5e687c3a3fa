/*
 * Fixes the op name to "move"; the base writes from, then path.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationMove(string? from, string? path) : JsonPatchTransferOperation("move", from, path);
