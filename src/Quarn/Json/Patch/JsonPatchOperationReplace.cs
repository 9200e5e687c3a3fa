/*
 * Fixes the op name to "replace"; the base writes path, then value.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationReplace(string? path, JsonFragment? value) : JsonPatchValueOperation("replace", path, value);
