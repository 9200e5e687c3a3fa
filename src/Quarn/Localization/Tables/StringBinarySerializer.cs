/*
 * Writes a LocPackage to a stream and reads it back. The layout is a version, the block of text
 * bytes, then the bundles with their keys and records, which point into the block by offset.
 * Nothing in the data marks the fields, so each reading method has to take them in the exact order
 * in which its writing counterpart puts them. Reading checks counts and offsets on the way and
 * throws on bad ones, which Deserialize turns into an error result.
 */
using System.Globalization;
using Quarn.Core.Util;
using Spirefold;

namespace Quarn.Content.QLocalization;

/// <summary>String tables as files.</summary>
public static class StringBinarySerializer
{
    /// <summary>
    /// Read accepts this number only, so a changed layout needs a new one, and existing tables have
    /// to be written again.
    /// </summary>
    private const int Version = 1;

    // A key, two numbers and three counts.
    private const int LeastRecordSize = 6;

    /// <summary>
    /// Leaves the output open for the caller; disposing the writer only flushes it.
    /// </summary>
    public static void Serialize(LocPackage package, Stream output)
    {
        using var writer = new BinaryWriter(output, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.WriteVLQ(Version);
        // The block precedes the bundles because Read needs its length to check their offsets.
        writer.WriteVLQ(package.StringData.Length);
        writer.Write(package.StringData);
        writer.WriteVLQ(package.Bundles.Count);
        foreach (var (bundle, strings) in package.Bundles)
        {
            writer.Write(bundle);
            writer.WriteVLQ(strings.Count);
            foreach (var (key, text) in strings)
            {
                writer.Write(key);
                Write(writer, text);
            }
        }
    }

    /// <summary>Damaged data is an error and never throws.</summary>
    public static Result<LocPackage, DeserializationError> Deserialize(Stream input)
    {
        try
        {
            // ReadCount needs a length and a position, which not every stream has, so the rest of
            // the input is copied to memory first. The input stays open.
            var data = new MemoryStream();
            input.CopyTo(data);
            data.Position = 0;
            return Read(new BinaryReader(data));
        }
        catch (Exception error) when (error is IOException or OverflowException or FormatException or InvalidDataException)
        {
            return Result<LocPackage, DeserializationError>.Error(DeserializationError.InvalidFormat, error.Message, exception: error);
        }
    }

    private static void Write(BinaryWriter writer, LocString text)
    {
        writer.WriteVLQ(text.Value);
        writer.WriteVLQ(text.Attributes.Value);
        Write(writer, text.ReplacementAttributes);
        writer.WriteVLQ(text.Variations.Length);
        foreach (var variation in text.Variations)
        {
            Write(writer, variation.Attributes);
            writer.WriteVLQ(variation.StringValue);
        }

        // Null and empty names are both written as 0, and ReadNames gives null for either.
        writer.WriteVLQ(text.NamedParameters?.Count ?? 0);
        foreach (var (name, index) in text.NamedParameters ?? [])
        {
            writer.Write(name);
            writer.WriteVLQ(index);
        }
    }

    private static void Write(BinaryWriter writer, LocStringAttributes[] attributes)
    {
        writer.WriteVLQ(attributes.Length);
        foreach (var entry in attributes)
        {
            writer.WriteVLQ(entry.Value);
        }
    }

    private static Result<LocPackage, DeserializationError> Read(BinaryReader reader)
    {
        var version = reader.ReadVLQInt32();
        if (version != Version)
        {
            return Result<LocPackage, DeserializationError>.Error(
                DeserializationError.WrongVersion,
                string.Create(CultureInfo.InvariantCulture, $"Expected locale version {Version}, found {version}"));
        }

        var data = reader.ReadBytes(ReadCount(reader, 1));
        // GetString searches for a 0 from its offset. With a 0 as the last byte, the search
        // succeeds from any offset that ReadOffset lets through. An empty block passes here, but
        // then no offset is valid.
        if (data is [.., not 0])
        {
            throw new InvalidDataException("The last text has no end.");
        }

        var package = new LocPackage(data);
        // A bundle takes at least two bytes: the length of its name and its count of strings.
        for (var bundles = ReadCount(reader, 2); bundles > 0; bundles--)
        {
            var bundle = reader.ReadString();
            var count = ReadCount(reader, LeastRecordSize);
            var strings = new Dictionary<string, LocString>(count);
            for (; count > 0; count--)
            {
                // C# evaluates the index before the right-hand side, so the key is read before its
                // record, as written. A repeated key keeps the last record.
                strings[reader.ReadString()] = ReadString(reader, data.Length);
            }

            package.Bundles[bundle] = strings;
        }

        return Result<LocPackage, DeserializationError>.Success(package);
    }

    /// <summary>
    /// Initializers run from top to bottom, so their order is the file's order and must match
    /// Write; sorting them would misread the data.
    /// </summary>
    private static LocString ReadString(BinaryReader reader, int dataLength) => new()
    {
        Value = ReadOffset(reader, dataLength),
        Attributes = new LocStringAttributes(reader.ReadVLQInt32()),
        ReplacementAttributes = ReadAttributes(reader),
        Variations = ReadVariations(reader, dataLength),
        NamedParameters = ReadNames(reader),
    };

    private static LocStringAttributes[] ReadAttributes(BinaryReader reader)
    {
        var count = ReadCount(reader, 1);
        var attributes = count == 0 ? [] : new LocStringAttributes[count];
        for (var i = 0; i < count; i++)
        {
            attributes[i] = new LocStringAttributes(reader.ReadVLQInt32());
        }

        return attributes;
    }

    private static LocVariationEntry[] ReadVariations(BinaryReader reader, int dataLength)
    {
        // A variation takes at least two bytes: its count of attributes and its offset.
        var count = ReadCount(reader, 2);
        var variations = count == 0 ? [] : new LocVariationEntry[count];
        for (var i = 0; i < count; i++)
        {
            variations[i] = new LocVariationEntry(ReadAttributes(reader), ReadOffset(reader, dataLength));
        }

        return variations;
    }

    private static Dictionary<string, int>? ReadNames(BinaryReader reader)
    {
        // A name takes at least two bytes: its length and its number.
        var count = ReadCount(reader, 2);
        var names = count == 0 ? null : new Dictionary<string, int>(count);
        for (var i = 0; i < count; i++)
        {
            names![reader.ReadString()] = reader.ReadVLQInt32();
        }

        return names;
    }

    private static int ReadOffset(BinaryReader reader, int dataLength)
    {
        var offset = reader.ReadVLQInt32();
        return offset >= 0 && offset < dataLength ? offset : throw new InvalidDataException($"There is no text at {offset}.");
    }

    // More elements than the remaining bytes can hold are a damaged count, found before memory is taken for them.
    private static int ReadCount(BinaryReader reader, int leastSize)
    {
        // The long product keeps a huge count from wrapping around to a small one. With 50 bytes
        // left, 8 records of at least 6 bytes pass as 48, while 9 would need 54 and throw.
        var count = reader.ReadVLQInt32();
        var remaining = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && (long)count * leastSize <= remaining
            ? count
            : throw new InvalidDataException($"{count} elements in {remaining} bytes.");
    }
}
