using System.Text;

namespace TransactionSystem;

/// <summary>Compares what was written with what should have been, without holding a second copy.</summary>
public static class DataVerificationHelper
{
    private const int BlockLength = 4096;

    /// <summary>Whether the stream holds the text, and nothing after it unless that is allowed.</summary>
    public static bool StreamContainsString(Stream stream, Encoding encoding, ReadOnlySpan<char> str, bool allowExcessDataInStream)
    {
        ArgumentNullException.ThrowIfNull(stream);
        using var reader = new StreamReader(stream, encoding, detectEncodingFromByteOrderMarks: true, leaveOpen: true);
        Span<char> block = stackalloc char[BlockLength];
        var rest = str;
        while (reader.Read(block) is var count and > 0)
        {
            var common = Math.Min(count, rest.Length);
            if (!rest[..common].SequenceEqual(block[..common]))
            {
                return false;
            }

            if (common < count)
            {
                return allowExcessDataInStream;
            }

            rest = rest[common..];
        }

        return rest.IsEmpty;
    }

    /// <summary>Whether the stream goes on with these bytes.</summary>
    public static bool StreamContinuesWith(Stream stream, ReadOnlySpan<byte> bytes)
    {
        Span<byte> block = stackalloc byte[BlockLength];
        while (!bytes.IsEmpty)
        {
            var part = block[..Math.Min(BlockLength, bytes.Length)];
            if (stream.ReadAtLeast(part, part.Length, throwOnEndOfStream: false) < part.Length || !bytes[..part.Length].SequenceEqual(part))
            {
                return false;
            }

            bytes = bytes[part.Length..];
        }

        return true;
    }
}
