/*
 * Runs incoming bytes through a SHA-1 verifier and stores none, so local checks report false and
 * each transfer starts at offset 0.
 */
namespace Spirefold;

/// <summary>Checks a file as it comes, and keeps nothing of it.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class VerifyOnlyPipeline(DlcFrameworkConfig config, string? expectedHash, long expectedSize) : Pipeline(config)
{
    /// <summary>
    /// The verifier refuses a null hash, so a missing one fails as the pipeline is constructed and
    /// not at the first write.
    /// </summary>
    private readonly Sha1VerifierStream verifier = new(expectedHash, expectedSize);

    public override bool HasValidHash => verifier.HasValidHash;

    public override bool CanCheckLocalFiles => false;

    public override TransferProgress GetProgress() => new(verifier.Position, expectedSize);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify) => false;

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        // The digest can't be continued without the earlier bytes, and none were kept to replay.
        resumePosition = 0;
        return false;
    }

    public override void Reset() => verifier.Reset();

    public override void Write(ReadOnlySpan<byte> buffer) => verifier.Write(buffer);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            verifier.Dispose();
        }

        base.Dispose(disposing);
    }
}
