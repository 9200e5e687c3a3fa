using System.Collections;
using System.Diagnostics;
using System.Runtime.ExceptionServices;
using System.Text;

namespace Quarn.Core.JsonUtil;

/// <summary>Writes trees in slices of a few milliseconds, so that a large one need not hold up a frame.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class JsonCoroutine
{
    /// <summary>Stricter than <see cref="Json.Deserialize(string?)"/>: throws where the text ends too soon, and for a number that is out of range or has an exponent but no point.</summary>
    public static object? Deserialize(string? text) =>
        string.IsNullOrEmpty(text) ? null : new JsonTreeParser(text, isStrict: true).ParseValue();

    /// <summary>Writes the whole text at once; nothing for null.</summary>
    public static void Serialize(object? value, StringBuilder builder)
    {
        if (value is null)
        {
            return;
        }

        foreach (var step in new Serializer(value, builder).Serialize())
        {
            if (step is Exception error)
            {
                ExceptionDispatchInfo.Throw(error);
            }
        }
    }

    public sealed class Serializer(object? value, StringBuilder builder)
    {
        private static readonly TimeSpan Slice = TimeSpan.FromMilliseconds(5);

        private int depth;

        public bool MakeHumanReadable { get; set; }

        /// <summary>Each step is one slice. It yields null, or the error of a collection that could not be enumerated to its end.</summary>
        public IEnumerable<object?> Serialize()
        {
            var start = Stopwatch.GetTimestamp();
            foreach (var step in WriteValue(value))
            {
                if (step is not null || Stopwatch.GetElapsedTime(start) > Slice)
                {
                    yield return step;
                    start = Stopwatch.GetTimestamp();
                }
            }
        }

        private IEnumerable<object?> WriteValue(object? value)
        {
            switch (value)
            {
                case IDictionary map:
                    return WriteObject(map);
                case IEnumerable elements and not string:
                    return WriteArray(elements);
                default:
                    JsonScalar.Append(builder, value);
                    return [];
            }
        }

        private IEnumerable<object?> WriteObject(IDictionary map)
        {
            builder.Append('{');
            depth++;
            BreakLine();
            var entries = map.GetEnumerator();
            using var owner = entries as IDisposable;
            for (var isFirst = true; TryMoveNext(entries, out var error) || error is not null; isFirst = false)
            {
                if (error is not null)
                {
                    yield return error;
                    yield break;
                }

                if (!isFirst)
                {
                    builder.Append(',');
                    BreakLine();
                }

                Indent();
                JsonScalar.AppendKey(builder, entries.Key);
                builder.Append(MakeHumanReadable ? " : " : ":");
                foreach (var step in WriteValue(entries.Value))
                {
                    yield return step;
                }

                yield return null;
            }

            depth--;
            BreakLine();
            Indent();
            builder.Append('}');
        }

        private IEnumerable<object?> WriteArray(IEnumerable elements)
        {
            builder.Append('[');
            var enumerator = elements.GetEnumerator();
            using var owner = enumerator as IDisposable;
            for (var isFirst = true; TryMoveNext(enumerator, out var error) || error is not null; isFirst = false)
            {
                if (error is not null)
                {
                    yield return error;
                    yield break;
                }

                if (!isFirst)
                {
                    builder.Append(',');
                }

                foreach (var step in WriteValue(enumerator.Current))
                {
                    yield return step;
                }

                yield return null;
            }

            builder.Append(']');
        }

        // The game may have changed the collection since the last slice.
        private static bool TryMoveNext(IEnumerator enumerator, out Exception? error)
        {
            error = null;
            try
            {
                return enumerator.MoveNext();
            }
            catch (Exception exception)
            {
                error = exception;
                return false;
            }
        }

        private void BreakLine()
        {
            if (MakeHumanReadable)
            {
                builder.Append('\n');
            }
        }

        private void Indent()
        {
            if (MakeHumanReadable)
            {
                builder.Append('\t', depth);
            }
        }
    }
}
