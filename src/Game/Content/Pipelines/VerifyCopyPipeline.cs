/*
 * Stores arriving bytes in a local file and hashes them at the same time.
 * CheckLocalFilesAndPrepareToResume comes first: unless the size alone is enough, it hashes what
 * is there and leaves the file where Write carries on. HasValidHash then tells whether the whole
 * is right.
 */
namespace Spirefold;

/// <summary>A file that is published as it is.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class VerifyCopyPipeline(DlcFrameworkConfig config, Stream localFile, string? hash, long size, bool skipVerifyIfSizeMatches) : Pipeline(config)
{
    private readonly Sha1VerifierStream verifier = new(hash, size);
    private bool skippedVerification;

    public override bool HasValidHash => skippedVerification || verifier.HasValidHash;

    public override TransferProgress GetProgress() => new(skippedVerification ? size : verifier.Position, size);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify)
    {
        // When hashing is skipped the verifier sees none of the file, so HasValidHash and
        // GetProgress go by this flag.
        skippedVerification = !forceVerify && skipVerifyIfSizeMatches && localFile.Length == size;
        if (skippedVerification)
        {
            Config.Logger.Trace("VerifyCopyPipeline: Skipping hash check since file length is OK and Skip option is true.");
            return true;
        }

        localFile.Position = 0;
        verifier.Reset();
        StreamUtil.Copy(localFile, verifier, streamCopyArgs);
        return verifier.HasValidHash;
    }

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        var isWhole = CheckLocalFiles(streamCopyArgs, forceVerify: false);
        // With size 100, a part of 40 bytes is kept and resumes at 40; 100 bytes with a wrong hash
        // can't be completed by adding more, so they are thrown away.
        if (!isWhole && verifier.Position >= size)
        {
            Config.Logger.Warn("VerifyCopyPipeline: Invalid data; will attempt to get the entire file from scratch.");
            Reset();
        }

        resumePosition = localFile.Position;
        return isWhole;
    }

    public override void Reset()
    {
        localFile.SetLength(0);
        verifier.Reset();
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        // Checked before either write, so that surplus bytes don't reach the file.
        RequireRoom(verifier, buffer.Length);
        localFile.Write(buffer);
        verifier.Write(buffer);
    }

    public override void Flush() => localFile.Flush();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            verifier.Dispose();
            // The pipeline owns the stream it was given.
            localFile.Dispose();
        }

        base.Dispose(disposing);
    }
}
