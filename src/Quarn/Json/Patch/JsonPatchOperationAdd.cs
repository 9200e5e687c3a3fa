/*
 * Fixes the op name to "add"; the base writes path, then value.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationAdd(string? path, JsonFragment? value) : JsonPatchValueOperation("add", path, value);
