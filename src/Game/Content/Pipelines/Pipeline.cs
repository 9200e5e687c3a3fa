namespace Spirefold;

/// <summary>
/// Takes the bytes of one content file as they arrive, keeps a local copy, and checks it. Before that it looks at what is there already:
/// a transfer that was cut goes on where it stopped.
/// </summary>
public abstract class Pipeline(DlcFrameworkConfig config) : WriteOnlyStream
{
    /// <summary>The file is there, and is what the manifest says.</summary>
    public abstract bool HasValidHash { get; }

    /// <summary>Whether there is a local copy that can be read once more.</summary>
    public virtual bool CanCheckLocalFiles => true;

    protected DlcFrameworkConfig Config => config;

    public abstract TransferProgress GetProgress();

    /// <param name="streamCopyArgs">Stops the check from another thread.</param>
    /// <param name="forceVerify">Reads the file even where its size alone would do.</param>
    public abstract bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify);

    /// <summary>True when nothing has to be transferred; otherwise the source is to be read from <paramref name="resumePosition"/> on.</summary>
    public abstract bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs);

    /// <summary>Forgets the local copy: the source comes from its start.</summary>
    public abstract void Reset();

    /// <summary>A host that sends without end must not fill the disk.</summary>
    protected static void RequireRoom(Sha1VerifierStream verifier, int count)
    {
        if (verifier.Position + count > verifier.ExpectedSize)
        {
            throw new InvalidDataException($"More data than the {verifier.ExpectedSize} bytes that the manifest names.");
        }
    }
}
