/*
 * Builds JSON text in one char array that grows as needed. Values, keys and opening brackets first
 * pass Separate, which writes a comma if the item before them calls for one. An opening bracket
 * and the colon after a key clear that flag, a closing bracket sets it, so callers never write
 * commas themselves.
 */
using System.Globalization;

namespace Quarn.Core.JsonUtil;

/// <summary>
/// Writes large documents straight to text, without a tree: the same text that <see cref="Json.Serialize"/> gives.
/// Commas come by themselves; the caller pairs each beginning with its end.
/// </summary>
public sealed class JsonTextWriter
{
    private char[] text = new char[4096];
    private int length;
    /// <summary>
    /// True once a value or group has ended, so that the next item must start with a comma.
    /// </summary>
    private bool needsComma;

    public JsonTextWriter BeginObject() => Open('{');

    public void EndObject() => Close('}');

    public JsonTextWriter BeginArray() => Open('[');

    public void EndArray() => Close(']');

    public JsonTextWriter Key(string key)
    {
        // Written as a value to get its comma and escapes; EndKey then clears the flag so that no
        // comma follows the colon.
        Value(key);
        return EndKey();
    }

    /// <summary>The number's decimal text as a key.</summary>
    public JsonTextWriter Key(long key)
    {
        Separate();
        Append('"');
        AppendNumber(key);
        Append('"');
        return EndKey();
    }

    public void Value(string? value)
    {
        if (value is null)
        {
            Separate();
            Append("null");
        }
        else
        {
            Value(value.AsSpan());
        }
    }

    public void Value(ReadOnlySpan<char> value)
    {
        Separate();
        Append('"');
        // Copies the run before each character that needs an escape, then the escape, and goes on
        // behind it. For a"b that is a, the escaped quote, and b by the Append after the loop.
        for (var plain = JsonScalar.CountPlain(value); plain < value.Length; plain = JsonScalar.CountPlain(value))
        {
            Append(value[..plain]);
            Reserve(6);
            length += JsonScalar.Escape(value[plain], text.AsSpan(length));
            value = value[(plain + 1)..];
        }

        Append(value);
        Append('"');
    }

    public void Value(long value)
    {
        Separate();
        AppendNumber(value);
    }

    public void Value(bool value)
    {
        Separate();
        Append(value ? "true" : "false");
    }

    /// <summary>What was written so far, until more is.</summary>
    public ReadOnlySpan<char> AsSpan() => text.AsSpan(0, length);

    /// <summary>Begins anew in the same memory.</summary>
    public void Clear() => (length, needsComma) = (0, false);

    public override string ToString() => new(text, 0, length);

    private JsonTextWriter Open(char bracket)
    {
        Separate();
        Append(bracket);
        needsComma = false;
        return this;
    }

    private void Close(char bracket)
    {
        Append(bracket);
        // The closed group is itself an element of the group around it.
        needsComma = true;
    }

    private JsonTextWriter EndKey()
    {
        Append(':');
        needsComma = false;
        return this;
    }

    private void Separate()
    {
        if (needsComma)
        {
            Append(',');
        }

        needsComma = true;
    }

    private void AppendNumber(long value)
    {
        // long.MinValue takes 20 characters: a sign and 19 digits.
        Reserve(20);
        value.TryFormat(text.AsSpan(length), out var written, default, CultureInfo.InvariantCulture);
        length += written;
    }

    private void Append(char character)
    {
        Reserve(1);
        text[length++] = character;
    }

    private void Append(ReadOnlySpan<char> characters)
    {
        Reserve(characters.Length);
        characters.CopyTo(text.AsSpan(length));
        length += characters.Length;
    }

    private void Reserve(int count)
    {
        if (text.Length - length < count)
        {
            // Doubling keeps copies rare; a longer text gets just what it needs. With 4096
            // characters full and 10000 to come, the new size is 14096, not 8192.
            Array.Resize(ref text, Math.Max(text.Length * 2, length + count));
        }
    }
}
