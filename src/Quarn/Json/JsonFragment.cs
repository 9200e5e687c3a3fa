using System.Text;

namespace Quarn.Core.JsonUtil;

/// <summary>JSON text being written in memory: a whole value, or the members of an object without its braces.</summary>
public sealed class JsonFragment : JsonWriter, IEquatable<JsonFragment>
{
    private readonly StringBuilder text;

    public JsonFragment(bool prettyPrint = false)
        : this(new StringBuilder(64), prettyPrint)
    {
    }

    /// <summary>Begins with checked JSON text.</summary>
    public JsonFragment(string? json, bool prettyPrint = false)
        : this(prettyPrint) => WriteSerialized(json ?? "");

    private JsonFragment(StringBuilder text, bool prettyPrint)
        : base(new StringWriter(text), prettyPrint) => this.text = text;

    /// <summary>Whether the text can stand between the braces of an object.</summary>
    public bool HoldsMembers => text.Length == 0 || text[0] == '"';

    public void Write(JsonFragment fragment) => WriteSerialized(fragment.text, validate: false);

    public void Put(string key, JsonFragment fragment)
    {
        ObjectKey(key);
        Write(fragment);
    }

    public void WriteTo(StringBuilder builder) => builder.Append(text);

    public bool Equals(JsonFragment? other) => other is not null && text.Equals(other.text);

    public override bool Equals(object? obj) => Equals(obj as JsonFragment);

    public override int GetHashCode() => ToString().GetHashCode();

    public override string ToString() => text.ToString();
}
