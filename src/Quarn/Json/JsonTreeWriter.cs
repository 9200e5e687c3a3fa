/*
 * Walks a tree of maps, sequences and scalars and appends its JSON to the builder. WriteValue
 * chooses by runtime type, and WriteObject and WriteArray call it again for their contents. The
 * readable layout gives each object member a line indented with tabs; arrays add no line breaks of
 * their own. A failure inside an array is logged, then rethrown in compact layout or swallowed in
 * readable layout.
 */
using System.Collections;
using System.Text;
using Spirefold.Engine;

namespace Quarn.Core.JsonUtil;

/// <summary>The writer behind <see cref="Json.Serialize"/>.</summary>
internal sealed class JsonTreeWriter(StringBuilder builder, bool isHumanReadable)
{
    /// <summary>
    /// Counts open objects only, as arrays do not indent.
    /// </summary>
    private int depth;
    private Exception? reported;

    public string Write(object? value)
    {
        WriteValue(value);
        return builder.ToString();
    }

    private void WriteValue(object? value)
    {
        switch (value)
        {
            case JsonFragment fragment:
                fragment.WriteTo(builder);
                break;
            // Must come before the sequence case, because a map is enumerable too. A string is a
            // sequence of characters and is left to JsonScalar.
            case IDictionary map:
                WriteObject(map);
                break;
            case IEnumerable elements and not string:
                WriteArray(elements);
                break;
            default:
                JsonScalar.Append(builder, value);
                break;
        }
    }

    private void WriteObject(IDictionary map)
    {
        builder.Append('{');
        depth++;
        BreakLine();
        var isFirst = true;
        var entries = map.GetEnumerator();
        // IDictionaryEnumerator does not promise Dispose, so it is called only where the
        // enumerator has it.
        using var owner = entries as IDisposable;
        while (entries.MoveNext())
        {
            if (!isFirst)
            {
                builder.Append(',');
                BreakLine();
            }

            isFirst = false;
            if (isHumanReadable)
            {
                builder.Append('\t', depth);
            }

            JsonScalar.AppendKey(builder, entries.Key);
            builder.Append(isHumanReadable ? " : " : ":");
            WriteValue(entries.Value);
        }

        depth--;
        // An empty map in readable layout therefore has two line breaks between its braces.
        BreakLine();
        if (isHumanReadable)
        {
            builder.Append('\t', depth);
        }

        builder.Append('}');
    }

    private void BreakLine()
    {
        if (isHumanReadable)
        {
            builder.Append('\n');
        }
    }

    private void WriteArray(IEnumerable elements)
    {
        builder.Append('[');
        try
        {
            var isFirst = true;
            foreach (var element in elements)
            {
                if (!isFirst)
                {
                    builder.Append(',');
                }

                isFirst = false;
                WriteValue(element);
            }
        }
        catch (Exception error)
        {
            Report(error);
            if (!isHumanReadable)
            {
                // Keeps the same exception object, by which Report knows it again in the arrays
                // further out.
                throw;
            }
        }

        // Also reached after a swallowed failure, behind the elements already written.
        builder.Append(']');
    }

    // Once, though it passes through every array around it.
    private void Report(Exception error)
    {
        if (error != reported)
        {
            EngineConsole.Log($"QMiniJSON SerializeArray threw an exception: {error.Message}\n{error.StackTrace}");
            reported = error;
        }
    }
}
