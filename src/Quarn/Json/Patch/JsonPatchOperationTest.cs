/*
 * Fixes the op name to "test"; the base writes path, then value.
 */
namespace Quarn.Core.JsonUtil;

public sealed class JsonPatchOperationTest(string? path, JsonFragment? value) : JsonPatchValueOperation("test", path, value);
