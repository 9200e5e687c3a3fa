using System.Text;

namespace Quarn.Core.Util;

/// <summary>Texts from outside. Packed ones may be a thousand times as long as they look.</summary>
public static class BoundedText
{
    /// <summary>More than any call or manifest takes.</summary>
    public const int MaxLength = 32 << 20;

    /// <exception cref="InvalidDataException">It is longer than <see cref="MaxLength"/>.</exception>
    public static string Read(Stream stream)
    {
        using var reader = new StreamReader(stream, Encoding.UTF8);
        var (text, chunk) = (new StringBuilder(), new char[4 << 10]);
        int count;
        while ((count = reader.Read(chunk)) > 0)
        {
            if (text.Length + count > MaxLength)
            {
                throw new InvalidDataException($"The text is longer than {MaxLength} characters.");
            }

            text.Append(chunk, 0, count);
        }

        return text.ToString();
    }
}
