/*
 * Checks and splits the one-line form in which jobs are stored. FileJobStorage calls FindFault
 * both before writing a line and after reading one, then Read cuts the line at its last comma and
 * lets the serializer rebuild the job.
 */
using System.Diagnostics.CodeAnalysis;

namespace Quarn.Core.Util.Storage;

/// <summary>The stored form of one job.</summary>
internal static class JobLine
{
    private const int MinLength = 3;
    /// <summary>
    /// Only this many characters from the start are searched for control characters; a later one
    /// passes.
    /// </summary>
    private const int CheckedLength = 32;

    /// <summary>Why a text is no stored job; null when it may be one.</summary>
    public static string? FindFault([NotNullWhen(false)] string? line)
    {
        if (string.IsNullOrEmpty(line))
        {
            return "Serialized string is null or empty";
        }

        if (line.Length < MinLength)
        {
            return "Serialized string is too short";
        }

        var wrong = line.AsSpan(0, Math.Min(line.Length, CheckedLength)).LastIndexOfWrongChar();
        if (wrong >= 0)
        {
            return $"Serialized string contains wrong char with code {(int)line[wrong]} at position {wrong}";
        }

        // The text after the last comma must not be empty: "a,b," is refused, while "a,b,c" and
        // even ",ab" pass.
        return line.LastIndexOf(',') switch
        {
            < 0 => "Serialized string does not contain 'comma' as separator",
            var comma when comma == line.Length - 1 => "Serialized string ends with 'comma'",
            _ => null,
        };
    }

    /// <summary>
    /// Needs a comma: without one the index is -1 and the slice throws, which PreferencesJobStorage
    /// catches for each line. "a,b,c" is split into "a,b" and "c".
    /// </summary>
    public static T? Read<T>(string line, IJobSerializer<T> serializer)
    {
        var comma = line.LastIndexOf(',');
        return serializer.Deserialize(line[..comma], line[(comma + 1)..]);
    }

    private static int LastIndexOfWrongChar(this ReadOnlySpan<char> text)
    {
        for (var i = text.Length - 1; i >= 0; i--)
        {
            // Tabs and line breaks are control characters too, but count as white space and pass.
            if (char.IsControl(text[i]) && !char.IsWhiteSpace(text[i]))
            {
                return i;
            }
        }

        return -1;
    }
}
