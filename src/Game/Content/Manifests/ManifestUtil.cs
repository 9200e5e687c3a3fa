using System.IO.Compression;
using System.Text;

namespace Spirefold;

/// <summary>Manifests as files.</summary>
public static class ManifestUtil
{
    /// <summary>Two equal manifests make equal files, whenever they are written.</summary>
    private static readonly DateTimeOffset EntryTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="fileStream">Readable and seekable. It stays open.</param>
    public static Manifest LoadFromZip(Stream fileStream, bool validateHash)
    {
        using var zip = new ZipArchive(fileStream, ZipArchiveMode.Read, leaveOpen: true);
        var entry = zip.GetEntry(Manifest.kDefaultInputFilename)
            ?? throw new FileNotFoundException("File not found in ZIP file.", Manifest.kDefaultInputFilename);
        using var reader = new StreamReader(entry.Open(), Encoding.UTF8);
        return ManifestDeserializer.Deserialize(reader.ReadToEnd(), validateHash);
    }

    public static void SaveToZip(Manifest manifest, Stream fileStream)
    {
        var json = ManifestSerializer.Serialize(manifest, humanReadable: false, computeAndEmbedHash: true, out _);
        using var zip = new ZipArchive(fileStream, ZipArchiveMode.Create, leaveOpen: true);
        var entry = zip.CreateEntry(Manifest.kDefaultInputFilename);
        entry.LastWriteTime = EntryTime;
        using var content = entry.Open();
        content.Write(Encoding.UTF8.GetBytes(json));
    }
}
