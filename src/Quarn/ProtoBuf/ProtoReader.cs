using System.Buffers;
using Google.Protobuf;

namespace Quarn.Core.ProtoBuf;

/// <summary>Reads the fields of a message and of the messages nested in it.</summary>
public sealed class ProtoReader(CodedInputStream input)
{
    /// <summary>Longest message that is read, in bytes.</summary>
    public const int SizeLimit = 64 << 20;

    /// <summary>Deepest nesting that is read: hostile input can't exhaust the call stack.</summary>
    public const int DepthLimit = 100;

    private const uint WireTypeMask = 7;
    private const uint GroupEnd = 4;

    /// <summary>Where the message now being read ends.</summary>
    private int blockEnd = int.MaxValue;

    private int depth;
    private uint tag;

    /// <summary>The number in the last field header read.</summary>
    public int FieldNumber => (int)(tag >> 3);

    /// <summary>Reads one top-level message: everything from the stream's position to its end.</summary>
    public static T ReadMessage<T>(Stream stream, Func<ProtoReader, T> readFields)
    {
        // A rented buffer: game data is too large to leave a copy of it to the garbage collector.
        var buffer = ArrayPool<byte>.Shared.Rent(stream.CanSeek ? (int)Math.Clamp(stream.Length - stream.Position, 0, SizeLimit) + 1 : 4096);
        try
        {
            var length = Fill(ref buffer, stream);
            return readFields(new ProtoReader(new CodedInputStream(buffer, 0, length)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    /// <summary>Gives the next field's number, or 0 at the end of the message.</summary>
    public int ReadFieldHeader()
    {
        if (input.Position >= blockEnd)
            return 0;

        tag = input.ReadTag();
        return FieldNumber;
    }

    /// <summary>Goes on to the next field if it has this number.</summary>
    public bool TryReadFieldHeader(int number)
    {
        if (input.Position >= blockEnd || input.PeekTag() >> 3 != number)
            return false;

        tag = input.ReadTag();
        return true;
    }

    /// <summary>Passes over the value of the field whose header was read last.</summary>
    public void SkipField()
    {
        // A stray group end holds no value, and the wire library would refuse it.
        if ((tag & WireTypeMask) != GroupEnd)
            input.SkipLastField();
    }

    public int ReadInt32() => input.ReadInt32();

    public long ReadInt64() => input.ReadSInt64();

    public bool ReadBoolean() => input.ReadInt32() != 0;

    public float ReadSingle() => input.ReadFloat();

    public double ReadDouble() => input.ReadDouble();

    public string ReadString() => input.ReadString();

    public byte[] ReadBytes() => input.ReadBytes().ToByteArray();

    /// <summary>Enters the nested message whose field header was read last.</summary>
    public SubItemToken StartSubItem()
    {
        if (++depth > DepthLimit)
            throw new IOException($"The messages are nested more than {DepthLimit} deep.");

        var length = input.ReadLength();
        var start = (int)input.Position;
        if (length < 0 || length > blockEnd - start)
            throw LengthMismatch();

        var token = new SubItemToken(blockEnd);
        blockEnd = start + length;
        return token;
    }

    /// <summary>Leaves a nested message, which must have been read to its exact end.</summary>
    public void EndSubItem(SubItemToken token)
    {
        if (input.Position != blockEnd)
            throw LengthMismatch();

        blockEnd = token.Value;
        depth--;
    }

    private static int Fill(ref byte[] buffer, Stream stream)
    {
        var length = 0;
        while (stream.Read(buffer, length, buffer.Length - length) is var read and > 0)
        {
            length += read;
            if (length > SizeLimit)
                throw new IOException($"The message is longer than {SizeLimit} bytes.");

            if (length < buffer.Length)
                continue;

            var larger = ArrayPool<byte>.Shared.Rent(2 * length);
            buffer.CopyTo(larger, 0);
            ArrayPool<byte>.Shared.Return(buffer);
            buffer = larger;
        }

        return length;
    }

    private static IOException LengthMismatch() => new(
        "While parsing a protocol message, the input ended unexpectedly in the middle of a field.  "
        + "This could mean either than the input has been truncated or that an embedded message misreported its own length.");
}
