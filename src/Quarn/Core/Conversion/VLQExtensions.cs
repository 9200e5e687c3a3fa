namespace Spirefold;

/// <summary>
/// Whole numbers in as few bytes as they need: seven bits a byte, lowest first, the high bit for "more follows".
/// The signed form keeps its sign in the second bit of the first byte.
/// </summary>
public static class VLQExtensions
{
    private const int More = 0x80;
    private const int Negative = 0x40;

    public static void WriteVLQ(this BinaryWriter writer, short value) => writer.WriteVLQ((long)value);

    public static void WriteVLQ(this BinaryWriter writer, int value) => writer.WriteVLQ((long)value);

    public static void WriteVLQ(this BinaryWriter writer, long value)
    {
        var sign = value < 0 ? Negative : 0;
        var magnitude = (ulong)(value < 0 ? ~value : value);
        var rest = magnitude >> 6;
        writer.Write((byte)(sign | (int)(magnitude & 0x3F) | (rest > 0 ? More : 0)));
        if (rest > 0)
        {
            writer.WriteVLQ(rest);
        }
    }

    public static void WriteVLQ(this BinaryWriter writer, ushort value) => writer.WriteVLQ((ulong)value);

    public static void WriteVLQ(this BinaryWriter writer, uint value) => writer.WriteVLQ((ulong)value);

    public static void WriteVLQ(this BinaryWriter writer, ulong value) => writer.Write7BitEncodedInt64((long)value);

    /// <summary>Throws <see cref="OverflowException"/> for a value above the type; one below it is cut to its width.</summary>
    public static short ReadVLQInt16(this BinaryReader reader) => (short)AtMost(reader.ReadVLQInt64(), short.MaxValue);

    public static int ReadVLQInt32(this BinaryReader reader) => (int)AtMost(reader.ReadVLQInt64(), int.MaxValue);

    public static long ReadVLQInt64(this BinaryReader reader)
    {
        var first = reader.ReadByte();
        var magnitude = (long)(first & 0x3F);
        if ((first & More) != 0)
        {
            magnitude |= (long)(reader.ReadVLQUInt64() << 6);
        }

        return (first & Negative) == 0 ? magnitude : ~magnitude;
    }

    public static ushort ReadVLQUInt16(this BinaryReader reader) => checked((ushort)reader.ReadVLQUInt64());

    public static uint ReadVLQUInt32(this BinaryReader reader) => checked((uint)reader.ReadVLQUInt64());

    public static ulong ReadVLQUInt64(this BinaryReader reader) => (ulong)reader.Read7BitEncodedInt64();

    public static void WriteNullableString(this BinaryWriter writer, string? value)
    {
        writer.Write(value is not null);
        if (value is not null)
        {
            writer.Write(value);
        }
    }

    public static string? ReadNullableString(this BinaryReader reader) => reader.ReadBoolean() ? reader.ReadString() : null;

    private static long AtMost(long value, long maximum) => value <= maximum ? value : throw new OverflowException();
}
