using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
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

    public static uint GetChecksum(ReadOnlySpan<byte> bytes) => ~AddToChecksum(uint.MaxValue, bytes);

    /// <summary>Copies all that is left, and puts its checksum behind it. Returns that.</summary>
    public static uint CopyWithChecksum(Stream from, Stream to)
    {
        var block = ArrayPool<byte>.Shared.Rent(1 << 16);
        var checksum = uint.MaxValue;
        while (from.ReadAtLeast(block, block.Length, throwOnEndOfStream: false) is var count and > 0)
        {
            checksum = AddToChecksum(checksum, block.AsSpan(0, count));
            to.Write(block, 0, count);
        }

        ArrayPool<byte>.Shared.Return(block);

        Span<byte> end = stackalloc byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32LittleEndian(end, ~checksum);
        to.Write(end);
        return ~checksum;
    }

    /// <summary>What <see cref="CopyWithChecksum"/> wrote, or null when that is not what it was.</summary>
    public static byte[]? TakeOffChecksum(byte[] bytes)
    {
        if (bytes.Length < sizeof(uint))
        {
            return null;
        }

        var content = bytes.AsSpan(0, bytes.Length - sizeof(uint));
        return GetChecksum(content) == BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(content.Length)) ? content.ToArray() : null;
    }

    // Parts have to be multiples of 8 bytes long, but for the last.
    private static uint AddToChecksum(uint checksum, ReadOnlySpan<byte> bytes)
    {
        for (; bytes.Length >= sizeof(ulong); bytes = bytes[sizeof(ulong)..])
        {
            checksum = BitOperations.Crc32C(checksum, BinaryPrimitives.ReadUInt64LittleEndian(bytes));
        }

        foreach (var rest in bytes)
        {
            checksum = BitOperations.Crc32C(checksum, rest);
        }

        return checksum;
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
