/*
 * Tries manifest files in turn and returns one usable manifest, or null. Load reads the primary
 * candidates and keeps the one with the highest BuildTime; if none is usable it takes the first
 * usable fallback. Candidates pass through LoadManifest, which copies some to the one temporary
 * file, reads them with ReadManifestFile and asks CanUseManifest. Load can then copy the winner to
 * the persistent place, and deletes the temporary file last. Derived classes change single steps
 * by overriding them.
 */
namespace Spirefold;

/// <summary>Finds the manifest to use: the newest of the primary candidates, else the first of the fallbacks.</summary>
public abstract class ManifestLoader
{
    /// <summary>
    /// The candidate whose bytes the temporary file holds now, or null. If A (build 20) and then B
    /// (build 10) are both read through that file, A wins but this is B, so Load copies from A
    /// itself.
    /// </summary>
    private FileRef? inTempFile;

    protected ManifestLoader(DlcFrameworkConfig config, FileRef persistentFileRef, FileRef tempFileRef)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(persistentFileRef);
        ArgumentNullException.ThrowIfNull(tempFileRef);
        // LoadManifest sends candidates that can't seek through this file, so the file itself must
        // be able to.
        if (!tempFileRef.FileSystem.CanSeek)
        {
            throw new ArgumentException("tempFileRef's FileSystem must support seeking!");
        }

        (Config, PersistentFileRef, TempFileRef) = (config, persistentFileRef, tempFileRef);
        PrimaryFileRefs.Add(persistentFileRef);
    }

    public DlcFrameworkConfig Config { get; }

    /// <summary>Where the manifest is kept between runs; also the first candidate.</summary>
    public FileRef PersistentFileRef { get; }

    /// <summary>For candidates that can't be read where they are.</summary>
    public FileRef TempFileRef { get; }

    /// <summary>
    /// On equal build times the later entry wins, so a candidate just as new as the persistent
    /// file, which the constructor puts first, is chosen over it.
    /// </summary>
    public List<FileRef> PrimaryFileRefs { get; } = [];

    /// <summary>
    /// In order of preference: build times aren't compared here.
    /// </summary>
    public List<FileRef> FallbackFileRefs { get; } = [];

    /// <summary>Null or empty for any version.</summary>
    public string? RequireManifestAppVersion { get; set; }

    /// <summary>One for each candidate that the last load could not read.</summary>
    public List<Exception> Exceptions { get; } = [];

    /// <returns>Null when no candidate can be used.</returns>
    public virtual Manifest? Load(bool copyToPersistentDataPath, out FileRef? fileRef, StreamCopyArgs streamCopyArgs)
    {
        Exceptions.Clear();
        try
        {
            var manifest = LoadBestManifest(PrimaryFileRefs, out fileRef, out var fileToCopy, streamCopyArgs);
            if (manifest is null)
            {
                Config.Logger.Warn("No primary manifests could be loaded.  Trying fallbacks.");
                manifest = LoadFirstManifest(FallbackFileRefs, out fileRef, out fileToCopy, streamCopyArgs);
            }

            if (manifest is null)
            {
                Config.Logger.Error("No manifests could be loaded!");
            }
            else if (copyToPersistentDataPath && fileToCopy is not null && fileRef != PersistentFileRef)
            {
                // A later candidate may have taken the chosen one's place in the temporary file.
                var source = fileToCopy == TempFileRef && inTempFile != fileRef ? fileRef! : fileToCopy;
                Config.Logger.Trace("Copying manifest {0} to persistent location: {1}", source, PersistentFileRef);
                // Not reached when the persistent file itself won, as it would be copied onto
                // itself. The temporary copy, where it is still the winner's, saves reading the
                // source again.
                source.CopyTo(PersistentFileRef, streamCopyArgs);
            }

            return manifest;
        }
        finally
        {
            // Comes after the copy, which may read from the temporary file, and runs also when
            // loading throws.
            CleanupTempFile();
        }
    }

    protected virtual Manifest? LoadBestManifest(
        IEnumerable<FileRef?> fileRefs, out FileRef? bestFileRef, out FileRef? fileToCopyToPersistentPath, StreamCopyArgs streamCopyArgs)
    {
        (bestFileRef, fileToCopyToPersistentPath) = (null, null);
        Manifest? best = null;
        foreach (var candidate in fileRefs)
        {
            // The three values change together, so that the file to copy belongs to the best
            // manifest. Build times 5, 7, 7 pick the third: 7 < 5 and 7 < 7 are both false, so the
            // newcomer wins each time.
            if (LoadManifest(candidate, out var loaded, streamCopyArgs) is { } manifest && ChooseBestManifest(best, manifest) == manifest)
            {
                (best, bestFileRef, fileToCopyToPersistentPath) = (manifest, candidate, loaded);
            }
        }

        if (best is not null)
        {
            Config.Logger.Trace("Best manifest: {0}", bestFileRef);
        }

        return best;
    }

    protected virtual Manifest? LoadFirstManifest(
        IEnumerable<FileRef?> fileRefs, out FileRef? fileRef, out FileRef? fileToCopyToPersistentPath, StreamCopyArgs streamCopyArgs)
    {
        foreach (var candidate in fileRefs)
        {
            if (LoadManifest(candidate, out fileToCopyToPersistentPath, streamCopyArgs) is { } manifest)
            {
                Config.Logger.Trace("Manifest {0} successfully loaded.", candidate);
                fileRef = candidate;
                return manifest;
            }
        }

        (fileRef, fileToCopyToPersistentPath) = (null, null);
        return null;
    }

    /// <summary>The newer one; of two equally new the second.</summary>
    protected virtual Manifest? ChooseBestManifest(Manifest? a, Manifest? b) => a is null || b is null ? a ?? b : b.BuildTime < a.BuildTime ? a : b;

    /// <param name="loadRef">The file that was read: the candidate or its copy.</param>
    protected virtual Manifest? LoadManifest(FileRef? originalRef, out FileRef? loadRef, StreamCopyArgs streamCopyArgs)
    {
        loadRef = originalRef;
        if (originalRef is null)
        {
            return null;
        }

        if (!originalRef.Exists)
        {
            Config.Logger.Trace("Manifest does not exist: {0}", originalRef);
            return null;
        }

        Config.Logger.Trace("Attempting to load {0}", originalRef);
        // Reading a zip needs a stream that can seek. Each candidate copied here overwrites the
        // one before it, so inTempFile has to change along with the copy.
        if (originalRef.FileSystem == Config.CdnFileSystem || !originalRef.FileSystem.CanSeek)
        {
            Config.Logger.Trace("Copying manifest {0} to temp location: {1}", originalRef, TempFileRef);
            originalRef.CopyTo(TempFileRef, streamCopyArgs);
            (loadRef, inTempFile) = (TempFileRef, originalRef);
        }

        // The reason is already in Exceptions; a manifest that CanUseManifest refuses is only
        // logged.
        if (ReadManifestFile(originalRef, loadRef!) is not { } manifest)
        {
            return null;
        }

        if (CanUseManifest(manifest))
        {
            return manifest;
        }

        Config.Logger.Trace("CanUseManifest({0}) is false; skipping this manifest.", originalRef);
        return null;
    }

    /// <summary>Null, and one more exception, for a file that is no manifest.</summary>
    protected virtual Manifest? ReadManifestFile(FileRef originalRef, FileRef loadRef) =>
        TryRead(originalRef, loadRef, stream => ManifestUtil.LoadFromZip(Config, stream, validateHash: true));

    /// <summary>
    /// The match is exact: "1.2" does not satisfy "1.2.0", and a manifest without a version fails
    /// any requirement.
    /// </summary>
    protected virtual bool CanUseManifest(Manifest manifest) =>
        string.IsNullOrEmpty(RequireManifestAppVersion) || manifest.AppVersion == RequireManifestAppVersion;

    protected virtual void CleanupTempFile()
    {
        inTempFile = null;
        try
        {
            if (TempFileRef.Exists)
            {
                Config.Logger.Trace("Deleting temp manifest file {0}.", TempFileRef);
                TempFileRef.Delete();
            }
        }
        catch (Exception exception)
        {
            // Only logged: this runs in Load's finally block, where a throw would replace the
            // loaded manifest or the first error.
            Config.Logger.Error("Manifest loader failed to clean up its temp manifest file; {0}", exception);
        }
    }

    protected Manifest? TryRead(FileRef originalRef, FileRef loadRef, Func<Stream, Manifest> read)
    {
        // Closed when the method returns, so that the temporary file can then be copied,
        // overwritten by the next candidate or deleted.
        using var stream = loadRef.Open(FileMode.Open, FileAccess.Read, FileShare.None);
        try
        {
            return read(stream);
        }
        catch (Exception exception)
        {
            // Names the candidate, since loadRef may be the temporary file that several share.
            // Returning null lets the search go on with the next one.
            Exceptions.Add(new IOException($"Failed to load manifest: {originalRef}\n{exception.Message}", exception));
            return null;
        }
    }
}
