using System.Text.Json.Serialization;

namespace Spirefold.Engine;

[JsonSourceGenerationOptions(
    WriteIndented = true,
    RespectNullableAnnotations = true,
    RespectRequiredConstructorParameters = true,
    NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals)]
[JsonSerializable(typeof(PreferencesContent))]
internal sealed partial class PreferencesJson : JsonSerializerContext;
