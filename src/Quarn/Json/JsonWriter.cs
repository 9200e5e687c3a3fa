/*
 * Writes JSON straight to a TextWriter and keeps its state in a stack of open groups and two
 * flags. A value starts with BeginValue, which checks its place and writes the comma, and finishes
 * with EndValue, which makes the next one need a comma and uses up the key. Inside an object
 * ObjectKey comes before a value, and the Put methods do both. SerializedJson copies ready-made
 * JSON through Open, TryClose and BreakLine, so its brackets count in the same stack.
 */
using System.Buffers;
using System.Globalization;
using System.Text;

namespace Quarn.Core.JsonUtil;

/// <summary>Writes JSON text front to back and throws <see cref="InvalidOperationException"/> where a value, key or end is out of place.</summary>
public class JsonWriter(TextWriter sink, bool prettyPrint = false)
{
    /// <summary>
    /// IsControl also covers U+007F to U+009F, so these are escaped as well as the characters below
    /// the space.
    /// </summary>
    private static readonly SearchValues<char> Escaped =
        SearchValues.Create(['"', '\\', .. Enumerable.Range(0, 256).Select(static c => (char)c).Where(char.IsControl)]);

    private readonly TextWriter sink = sink;
    /// <summary>
    /// The innermost group is on top; an empty stack means the top level.
    /// </summary>
    private readonly Stack<GroupType> groups = new();
    private bool needsComma;
    /// <summary>
    /// Lets the next value into an object. Set by a key, or by serialized text that may bring its
    /// own keys.
    /// </summary>
    private bool hasKey;

    internal enum GroupType
    {
        Array = 0,
        Object = 1,
    }

    public bool PrettyPrint { get; set; } = prettyPrint;

    /// <summary>One level of indentation.</summary>
    public string TabString { get; set; } = "\t";

    internal int Depth => groups.Count;

    /// <summary>
    /// True at the top level as well, so serialized text may hold members there without braces
    /// around them.
    /// </summary>
    internal bool MayHoldKey => groups.Count == 0 || groups.Peek() == GroupType.Object;

    public void WriteNull() => WriteBare("null");

    public void Write(bool value) => WriteBare(value ? "true" : "false");

    public void Write(int value) => WriteNumber(value, "");

    public void Write(long value) => WriteNumber(value, "");

    /// <summary>
    /// Seven significant digits: a third is written as 0.3333333.
    /// </summary>
    public void Write(float value) => WriteNumber(value, "G7");

    /// <summary>
    /// Fifteen significant digits: 0.1 + 0.2 is written as 0.3.
    /// </summary>
    public void Write(double value) => WriteNumber(value, "G15");

    /// <summary>Null is written as such.</summary>
    public void Write(string? value)
    {
        if (value is null)
        {
            WriteNull();
            return;
        }

        BeginValue();
        WriteString(value);
        EndValue();
    }

    /// <summary>Checks JSON text and writes it in this writer's layout. Inside an object the text may bring its own members; it may also open or close groups.</summary>
    public void WriteSerialized(string json)
    {
        // Trimmed only to find out whether the text is blank. The copy gets the whole text, so the
        // index in an error message fits what the caller passed.
        if (BeginSerialized(json.AsSpan().TrimStart(SerializedJson.WhiteSpace).Length))
        {
            new SerializedJson(json, this, sink).Copy();
            EndValue();
        }
    }

    /// <summary>Without validation the text is copied as it stands.</summary>
    public void WriteSerialized(StringBuilder json, bool validate)
    {
        if (validate)
        {
            WriteSerialized(json.ToString());
        }
        else if (BeginSerialized(json.Length))
        {
            // Brackets in this text do not reach the group stack, so it must be balanced in
            // itself.
            sink.Write(json);
            EndValue();
        }
    }

    public void PutNull(string key)
    {
        ObjectKey(key);
        WriteNull();
    }

    public void Put(string key, bool value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void Put(string key, int value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void Put(string key, long value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void Put(string key, float value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void Put(string key, double value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void Put(string key, string? value)
    {
        ObjectKey(key);
        Write(value);
    }

    public void PutSerialized(string key, string json)
    {
        ObjectKey(key);
        WriteSerialized(json);
    }

    /// <summary>The length is a hint.</summary>
    public void ArrayBegin(int length = 0) => Begin(GroupType.Array);

    public void ArrayEnd() => End(GroupType.Array, "array", "Attempted to end an array while inside an object.");

    /// <inheritdoc cref="ArrayBegin"/>
    public void ObjectBegin(int length = 0) => Begin(GroupType.Object);

    public void ObjectEnd() => End(GroupType.Object, "object", "Attempted to end an object while inside an array.");

    public void ObjectKey(string key)
    {
        ArgumentNullException.ThrowIfNull(key);
        // Set before BeginValue, which would otherwise refuse to write inside an object, and left
        // set for the value to come. BeginValue also clears the comma flag, so the value follows
        // its colon directly.
        hasKey = true;
        BeginValue();
        WriteString(key);
        sink.Write(':');
    }

    internal void Open(GroupType group)
    {
        sink.Write(group == GroupType.Array ? '[' : '{');
        // Pushed before the line break, so that the first line inside is indented one level
        // deeper.
        groups.Push(group);
        BreakLine();
    }

    /// <summary>False when another group, or none, is open.</summary>
    internal bool TryClose(GroupType group)
    {
        // The open group leaves the stack even on a mismatch; both callers then throw.
        if (!groups.TryPop(out var open) || open != group)
        {
            return false;
        }

        // The group is already off the stack, so its closing bracket lines up with the level
        // around it.
        BreakLine();
        sink.Write(group == GroupType.Array ? ']' : '}');
        return true;
    }

    internal void BreakLine()
    {
        if (!PrettyPrint)
        {
            return;
        }

        sink.Write('\n');
        for (var i = 0; i < groups.Count; i++)
        {
            sink.Write(TabString);
        }
    }

    // The key stood for the group, not for what is in it.
    private void Begin(GroupType group)
    {
        // Needs the key flag to pass inside an object, so the flag can be cleared only afterwards.
        BeginValue();
        Open(group);
        hasKey = false;
    }

    private void End(GroupType group, string name, string problem)
    {
        // Checked first, because TryClose answers false both for no group and for the wrong one,
        // and the messages differ.
        if (groups.Count == 0)
        {
            throw new InvalidOperationException($"Attempted to end an {name} while not in an {name}.");
        }

        if (!TryClose(group))
        {
            throw new InvalidOperationException(problem);
        }

        // A closed group counts as a finished value of the group around it.
        EndValue();
    }

    private void BeginValue()
    {
        // Checked before the comma goes out, so a refused value leaves nothing in the sink. Arrays
        // and the top level need no key.
        if (!hasKey && groups.Count > 0 && groups.Peek() == GroupType.Object)
        {
            throw new InvalidOperationException("Attempted to write a value when an object key was expected.");
        }

        if (needsComma)
        {
            sink.Write(',');
            BreakLine();
        }

        needsComma = false;
    }

    private void EndValue() => (needsComma, hasKey) = (true, false);

    // Empty text leaves no trace, not even a comma.
    private bool BeginSerialized(int length)
    {
        if (length == 0)
        {
            return false;
        }

        // Stands in for a key, since the text may start with one of its own and BeginValue would
        // refuse it inside an object.
        hasKey = true;
        BeginValue();
        return true;
    }

    private void WriteBare(ReadOnlySpan<char> text)
    {
        BeginValue();
        sink.Write(text);
        EndValue();
    }

    private void WriteNumber<T>(T value, ReadOnlySpan<char> format)
        where T : ISpanFormattable
    {
        // Enough for the longest case: a long takes up to 20 characters, and a G15 double such as
        // -1.23456789012345E-308 takes 22.
        Span<char> text = stackalloc char[32];
        value.TryFormat(text, out var length, format, CultureInfo.InvariantCulture);
        WriteBare(text[..length]);
    }

    private void WriteString(ReadOnlySpan<char> text)
    {
        sink.Write('"');
        // Writes the run before each escaped character in one piece, then its escape, until no
        // such character is left.
        while (text.IndexOfAny(Escaped) is >= 0 and var length)
        {
            sink.Write(text[..length]);
            WriteEscaped(text[length]);
            text = text[(length + 1)..];
        }

        sink.Write(text);
        sink.Write('"');
    }

    private void WriteEscaped(char character) => sink.Write(character switch
    {
        '\b' => "\\b",
        '\t' => "\\t",
        '\n' => "\\n",
        '\f' => "\\f",
        '\r' => "\\r",
        '"' => "\\\"",
        '\\' => @"\\",
        _ => $"\\u{(int)character:X4}",
    });
}
