/*
 * Keeps each text in a file of its own, whose path GenerateStorageId makes from the id and the
 * extension. Errors while saving, loading or deleting are logged or returned as a failed result
 * instead of thrown, so callers must look at the return value of SaveString and LoadString.
 */
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>A file for each text, in the program's data folder.</summary>
public sealed class FileIOService : IOServiceBase
{
    private readonly string filePath;
    private readonly IFileSystem fileSystem;

    /// <param name="path">Below the data folder.</param>
    public FileIOService(string? path = null, IFileSystem? fileSystem = null)
    {
        // An absent path leaves the data folder itself, since Path.Combine ignores the empty part.
        filePath = Path.Combine(new DeviceInformation().PersistentDataPath, path ?? "");
        this.fileSystem = fileSystem ?? new FileSystem();
    }

    public static bool IsSupported => true;

    public override bool SaveString(string id, string obj, string extensionName)
    {
        // Empty text is refused here, and LoadString likewise takes an empty file for a failure.
        if (string.IsNullOrEmpty(id) || string.IsNullOrEmpty(obj))
        {
            Log<FileIOService>.Warn(string.IsNullOrEmpty(id) ? "File name is not specified" : "Empty contents to save");
            return false;
        }

        var path = GenerateStorageId(id, extensionName);
        try
        {
            fileSystem.ReplaceAllText(path, obj);
            return true;
        }
        catch (Exception exception)
        {
            Log<FileIOService>.Error(exception, "Failed to save data to file {0}", path);
            return false;
        }
    }

    public override bool Exists(string id, string extensionName) => fileSystem.File.Exists(GenerateStorageId(id, extensionName));

    public override void Delete(string id, string extensionName)
    {
        var path = GenerateStorageId(id, extensionName);
        try
        {
            if (fileSystem.File.Exists(path))
            {
                fileSystem.File.Delete(path);
            }
        }
        catch (Exception exception)
        {
            Log<FileIOService>.Error(exception, "Could not delete file {0} from local storage", path);
        }
    }

    public override Result<string, ErrorInfo> LoadString(string id, string extensionName)
    {
        var path = GenerateStorageId(id, extensionName);
        try
        {
            var text = fileSystem.File.ReadAllText(path);
            // The exception goes to the catch below, so an empty file and an unreadable one come
            // back as the same kind of failure.
            return text.Length > 0 ? Result<string, ErrorInfo>.Success(text) : throw new IOException($"File {path} is empty");
        }
        catch (Exception exception)
        {
            return Failed($"Failed to load contents of file {path}", exception);
        }
    }

    /// <summary>
    /// Id "a" with extension "json" gives "a.json" below the folder; without an extension it is
    /// just "a".
    /// </summary>
    public override string GenerateStorageId(string id, string extensionName) =>
        Path.Combine(filePath, string.IsNullOrEmpty(extensionName) ? id : $"{id}.{extensionName}");
}
