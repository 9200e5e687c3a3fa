namespace Spirefold;

/// <summary>The file is used where it lies.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class DoNotCopyPipeline(DlcFrameworkConfig config, long fileLength) : Pipeline(config)
{
    public override bool HasValidHash => true;

    public override bool CanCheckLocalFiles => false;

    public override TransferProgress GetProgress() => new(fileLength, fileLength);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify) => true;

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        resumePosition = fileLength;
        return true;
    }

    public override void Reset()
    {
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
    }
}
