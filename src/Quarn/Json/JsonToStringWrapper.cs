namespace Quarn.Core.JsonUtil;

/// <summary>A log argument that becomes text only when the line is written.</summary>
public readonly struct JsonToStringWrapper(IDictionary<string, object?>? json)
{
    public override string ToString() => Json.SerializeHumanReadable(json);
}
