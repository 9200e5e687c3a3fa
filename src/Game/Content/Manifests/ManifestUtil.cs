/*
 * Loads and saves manifests as a zip with one JSON entry or as bare JSON, on streams or on disk.
 * The zip methods work on a stream that the caller owns; the disk methods open the file through
 * WithFile and pass its stream on to them or to the JSON code. The text itself is made by
 * ManifestSerializer and read by ManifestDeserializer, which also checks the hash when
 * validateHash is set.
 */
using System.IO.Compression;
using System.Text;
using Quarn.Core.Util;

namespace Spirefold;

/// <summary>Manifests as files: packed, or as plain text for tools.</summary>
public static class ManifestUtil
{
    /// <summary>Two equal manifests make equal files, whenever they are written.</summary>
    private static readonly DateTimeOffset EntryTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="fileStream">Readable and seekable. It stays open.</param>
    public static Manifest LoadFromZip(DlcFrameworkConfig config, Stream fileStream, bool validateHash)
    {
        using var zip = new ZipFileSystem_Stream(config, fileStream, disposeInnerStream: false);
        using var text = zip.Open(Manifest.kDefaultInputFilename, FileMode.Open, FileAccess.Read, FileShare.None);
        return ManifestDeserializer.Deserialize(BoundedText.Read(text), validateHash);
    }

    public static void SaveToZip(Manifest manifest, Stream fileStream)
    {
        // The hash is embedded here without asking, so that the file can be loaded with
        // validateHash true.
        var json = ManifestSerializer.Serialize(manifest, humanReadable: false, computeAndEmbedHash: true, out _);
        using var zip = new ZipArchive(fileStream, ZipArchiveMode.Create, leaveOpen: true);
        var entry = zip.CreateEntry(Manifest.kDefaultInputFilename);
        // Has to be set before Open: a ZipArchive being created refuses it once the entry has been
        // opened for writing.
        entry.LastWriteTime = EntryTime;
        // Disposed before zip, in reverse order of declaration; disposing zip then writes the
        // archive's directory, without which the file can't be read.
        using var content = entry.Open();
        content.Write(Encoding.UTF8.GetBytes(json));
    }

    public static Manifest LoadFromDiskZipped(DlcFrameworkConfig config, string path, bool validateHash) =>
        WithFile(config, path, FileMode.Open, "Failed to load manifest from disk", stream => LoadFromZip(config, stream, validateHash));

    /// <summary>Never replaces a file.</summary>
    public static void SaveToDiskZipped(DlcFrameworkConfig config, Manifest manifest, string path) =>
        WithFile(config, path, FileMode.CreateNew, "Failed to save manifest to disk", stream =>
        {
            SaveToZip(manifest, stream);
            // WithFile wants a result; this one is dropped.
            return true;
        });

    public static Manifest LoadFromDiskRaw(string path, bool validateHash, DlcFrameworkConfig? config = null) =>
        WithFile(config, path, FileMode.Open, "Failed to load raw manifest from disk", stream =>
        {
            var content = new byte[stream.Length];
            // A single Read may return fewer bytes than asked for; ReadExactly fills the array or
            // throws.
            stream.ReadExactly(content);
            return ManifestDeserializer.Deserialize(Encoding.UTF8.GetString(content), validateHash);
        });

    /// <summary>Never replaces a file.</summary>
    public static void SaveToDiskRaw(Manifest manifest, string path, bool humanReadable, bool computeAndEmbedHash, DlcFrameworkConfig? config = null) =>
        WithFile(config, path, FileMode.CreateNew, "Failed to save raw manifest to disk", stream =>
        {
            stream.Write(Encoding.UTF8.GetBytes(ManifestSerializer.Serialize(manifest, humanReadable, computeAndEmbedHash, out _)));
            return true;
        });

    /// <summary>Errors of opening the file reach the caller as they are.</summary>
    private static T WithFile<T>(DlcFrameworkConfig? config, string path, FileMode mode, string failure, Func<Stream, T> use)
    {
        // A new file is for writing and may need its folders made; an existing one is only read.
        var isNew = mode == FileMode.CreateNew;
        using var folder = new StandardFileSystem(config ?? new DlcFrameworkConfig(), Path.GetDirectoryName(path), allowCreatingFolders: isNew);
        using var stream = folder.Open(Path.GetFileName(path), mode, isNew ? FileAccess.Write : FileAccess.Read, FileShare.None);
        try
        {
            return use(stream);
        }
        catch (Exception exception)
        {
            // Covers what use throws. A wrong hash, for example, arrives as an IOException with
            // the InvalidDataException inside.
            throw new IOException($"{failure}: {exception.Message}", exception);
        }
    }
}
