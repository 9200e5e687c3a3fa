/*
 * Takes a file's compressed bytes, stores them and inflates them into the plain copy as they
 * arrive, with a size and SHA-1 check on each side. A caller first asks
 * CheckLocalFilesAndPrepareToResume where to go on, then passes the remaining bytes to Write.
 * There they go to the compressed file, its verifier and the decompressor, which hands its output
 * to Plain. Only the plain side decides HasValidHash. The decompressor's state, the two verifiers
 * and the two files must stay in step, so they are reset or replayed together.
 */
namespace Spirefold;

/// <summary>
/// A file that is published compressed. The compressed bytes are kept until the plain copy is whole: a transfer that was cut goes on from them,
/// and the plain copy is built anew.
/// </summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class VerifyDecompressCopyPipeline : Pipeline
{
    private readonly ManifestFile file;
    private readonly Stream uncompressedFile;
    private readonly Stream compressedFile;
    private readonly bool skipVerifyIfSizeMatches;
    private readonly Sha1VerifierStream uncompressedVerifier;
    private readonly Sha1VerifierStream compressedVerifier;
    private InflatingStream decompressor;
    private bool skippedVerification;

    public VerifyDecompressCopyPipeline(DlcFrameworkConfig config, Stream uncompressedFile, Stream compressedFile, ManifestFile file, bool skipVerifyIfSizeMatches)
        : base(config)
    {
        (this.uncompressedFile, this.compressedFile, this.file, this.skipVerifyIfSizeMatches) = (uncompressedFile, compressedFile, file, skipVerifyIfSizeMatches);
        uncompressedVerifier = new Sha1VerifierStream(file.Hash, file.Size);
        compressedVerifier = new Sha1VerifierStream(file.CompressedHash, file.CompressedSize);
        decompressor = MakeDecompressor();
    }

    public override bool HasValidHash => skippedVerification || uncompressedVerifier.HasValidHash;

    public override TransferProgress GetProgress() => new(skippedVerification ? file.Size : uncompressedVerifier.Position, file.Size);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify)
    {
        // Set anew on each check. While it is true, HasValidHash and GetProgress report a complete
        // file although no byte was read.
        skippedVerification = !forceVerify && skipVerifyIfSizeMatches && uncompressedFile.Length == file.Size;
        if (skippedVerification)
        {
            Config.Logger.Trace("VerifyDecompressCopyPipeline: Skipping hash check since file length is OK and Skip option is true.");
            return true;
        }

        uncompressedFile.Position = 0;
        // The verifier adds up what it is given, so bytes from an earlier check or transfer must
        // go first.
        uncompressedVerifier.Reset();
        StreamUtil.Copy(uncompressedFile, uncompressedVerifier, streamCopyArgs);
        return uncompressedVerifier.HasValidHash;
    }

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        // Stands if the plain copy is already good: the whole compressed size, so nothing is left
        // to fetch.
        resumePosition = file.CompressedSize;
        if (CheckLocalFiles(streamCopyArgs, forceVerify: false))
        {
            Config.Logger.Trace("Already have file locally.");
            return true;
        }

        // More compressed bytes than the manifest names can't be a beginning of the file, so they
        // are dropped without a replay.
        if (compressedFile.Length > file.CompressedSize || !TryReplay(streamCopyArgs))
        {
            Config.Logger.Warn("VerifyDecompressCopyPipeline: Invalid data; will attempt to get the entire file from scratch.");
            Reset();
        }

        // A replay reads to the end of the stored bytes: with 40 of 100 there, this gives 40, and
        // the next Write appends at that place.
        resumePosition = compressedFile.Position;
        return HasValidHash;
    }

    public override void Reset()
    {
        compressedFile.SetLength(0);
        compressedVerifier.Reset();
        ResetUncompressed();
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        RequireRoom(compressedVerifier, buffer.Length);
        compressedFile.Write(buffer);
        compressedVerifier.Write(buffer);
        decompressor.Write(buffer);
    }

    public override void Flush()
    {
        compressedFile.Flush();
        uncompressedFile.Flush();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            // The decompressor leaves its destination open, so both files, which this pipeline
            // owns, are closed here.
            decompressor.Dispose();
            compressedVerifier.Dispose();
            uncompressedVerifier.Dispose();
            compressedFile.Dispose();
            uncompressedFile.Dispose();
        }

        base.Dispose(disposing);
    }

    /// <summary>Builds the plain copy from the compressed bytes that are there. False when they can't be continued.</summary>
    private bool TryReplay(StreamCopyArgs streamCopyArgs)
    {
        ResetUncompressed();
        compressedVerifier.Reset();
        compressedFile.Position = 0;
        try
        {
            // Inflating all stored bytes again brings the decompressor to the state it had when
            // the transfer was cut. Only damaged data counts as a failed replay; the exception of
            // a stopped copy goes on to the caller, and the compressed bytes stay.
            StreamUtil.Copy(compressedFile, new ForkStream(compressedVerifier, decompressor), streamCopyArgs);
        }
        catch (InvalidDataException)
        {
            return false;
        }

        // An incomplete file that inflated without error can be continued. A complete one must
        // have given the right plain copy, since no further bytes will come to mend it.
        return compressedFile.Length < file.CompressedSize || HasValidHash;
    }

    private void ResetUncompressed()
    {
        uncompressedFile.SetLength(0);
        uncompressedVerifier.Reset();
        // An inflater can't be rewound, so starting over takes a new one.
        decompressor.Dispose();
        decompressor = MakeDecompressor();
    }

    private InflatingStream MakeDecompressor() => new(new Plain(this));

    /// <summary>Where the inflated bytes arrive.</summary>
    private sealed class Plain(VerifyDecompressCopyPipeline owner) : WriteOnlyStream
    {
        public override void Write(ReadOnlySpan<byte> buffer)
        {
            RequireRoom(owner.uncompressedVerifier, buffer.Length);
            owner.uncompressedVerifier.Write(buffer);
            owner.uncompressedFile.Write(buffer);
        }
    }
}
