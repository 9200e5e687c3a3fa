using Google.Protobuf;

namespace Quarn.Core.ProtoBuf;

/// <summary>Writes the fields of a message and of the messages nested in it.</summary>
/// <remarks>
/// A nested message is preceded by its length, so the fields are walked twice: first to measure, then to write.
/// Whatever can't be written fails while measuring, before the first byte reaches the stream.
/// </remarks>
public sealed class ProtoWriter
{
    /// <summary>Lengths of the nested messages, in the order in which they start.</summary>
    private readonly List<int> lengths = [];

    /// <summary>None while measuring.</summary>
    private CodedOutputStream? output;

    private int size;
    private int started;

    private ProtoWriter()
    {
    }

    /// <summary>Writes one top-level message: its fields alone, without header or length. The stream stays open.</summary>
    public static void WriteMessage<T>(Stream stream, T message, Action<T, ProtoWriter> writeFields)
    {
        var writer = new ProtoWriter();
        writeFields(message, writer);

        writer.started = 0;
        writer.output = new CodedOutputStream(stream, leaveOpen: true);
        writeFields(message, writer);
        writer.output.Flush();
    }

    public void WriteFieldHeader(int number, WireType type)
    {
        var tag = (uint)number << 3 | (uint)type;
        if (output is null)
            size += CodedOutputStream.ComputeRawVarint32Size(tag);
        else
            output.WriteTag(tag);
    }

    public void WriteInt32(int value)
    {
        if (output is null)
            size += CodedOutputStream.ComputeInt32Size(value);
        else
            output.WriteInt32(value);
    }

    /// <summary>In zigzag form: small negative numbers stay short.</summary>
    public void WriteInt64(long value)
    {
        if (output is null)
            size += CodedOutputStream.ComputeSInt64Size(value);
        else
            output.WriteSInt64(value);
    }

    public void WriteBoolean(bool value)
    {
        if (output is null)
            size++;
        else
            output.WriteBool(value);
    }

    public void WriteSingle(float value)
    {
        if (output is null)
            size += sizeof(float);
        else
            output.WriteFloat(value);
    }

    public void WriteDouble(double value)
    {
        if (output is null)
            size += sizeof(double);
        else
            output.WriteDouble(value);
    }

    public void WriteString(string value)
    {
        if (output is null)
            size += CodedOutputStream.ComputeStringSize(value);
        else
            output.WriteString(value);
    }

    public void WriteBytes(byte[] value)
    {
        if (output is null)
            size += CodedOutputStream.ComputeLengthSize(value.Length) + value.Length;
        else
            output.WriteBytes(UnsafeByteOperations.UnsafeWrap(value));
    }

    /// <summary>Opens a nested message; its field header has just been written.</summary>
    public SubItemToken StartSubItem()
    {
        var index = started++;
        if (output is null)
        {
            lengths.Add(size);
            return new SubItemToken(index);
        }

        output.WriteLength(lengths[index]);
        return default;
    }

    public void EndSubItem(SubItemToken token)
    {
        if (output is not null)
            return;

        var length = size - lengths[token.Value];
        lengths[token.Value] = length;
        size += CodedOutputStream.ComputeLengthSize(length);
    }
}
