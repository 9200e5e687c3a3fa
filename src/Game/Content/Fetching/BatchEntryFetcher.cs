namespace Spirefold;

/// <summary>Brings one file to the device: what is there already stays, the rest comes from the program's own files or from the content host.</summary>
public sealed class BatchEntryFetcher(DlcFrameworkConfig config, BatchEntry entry)
{
    /// <summary>Without a limit until one is set.</summary>
    public RateLimiterStream RateLimiter { get; } = new();

    /// <summary>One try. A wrong digest leaves the entry failed; everything else that goes wrong is thrown as well.</summary>
    public void Fetch(StreamCopyArgs streamCopyArgs)
    {
        (entry.State, entry.FetchException) = (BatchEntryState.Pending, null);
        if (entry.File.IsObsolete())
        {
            entry.State = BatchEntryState.Obsolete;
            return;
        }

        try
        {
            RunPipeline(streamCopyArgs);
            var isValid = entry.HasValidHash;
            entry.State = isValid ? BatchEntryState.Present : BatchEntryState.FailedToFetch;
            if (!isValid)
            {
                config.Logger.Error("{0}: Pipeline complete with INVALID HASH!", entry);
            }
        }
        catch (Exception exception)
        {
            var reason = Explain(exception);
            (entry.State, entry.FetchException) = (BatchEntryState.FailedToFetch, reason);
            if (reason == exception)
            {
                throw;
            }

            throw reason;
        }
        finally
        {
            DeleteLeftovers();
        }
    }

    private void RunPipeline(StreamCopyArgs streamCopyArgs)
    {
        bool isTransferred;
        using (var pipeline = CreatePipeline())
        {
            isTransferred = !pipeline.CheckLocalFilesAndPrepareToResume(out var resumePosition, streamCopyArgs);
            if (isTransferred)
            {
                Transfer(pipeline, resumePosition, streamCopyArgs);
            }
        }

        if (isTransferred && entry.Pipeline is { HasValidHash: true, CanCheckLocalFiles: true })
        {
            // The bytes were right on their way; the disk must give them back, too.
            using var pipeline = CreatePipeline();
            pipeline.CheckLocalFiles(streamCopyArgs, forceVerify: true);
        }
    }

    private Pipeline CreatePipeline()
    {
        entry.Pipeline = (config.PipelineFactory ?? throw new InvalidOperationException("DlcFrameworkConfig.PipelineFactory needs to be initialized!")).CreatePipeline(entry);
        return entry.Pipeline;
    }

    private void Transfer(Pipeline pipeline, long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        var source = entry.StreamingAssetsFileRef is { Exists: true } packaged ? packaged
            : entry.CdnFileRef ?? throw new NoDataSourceException($"No data source available for: {entry.File.Path}");
        config.Logger.Trace("{0}: from {1}, at {2}", entry.File.Path, source, resumePosition);
        using var stream = source.Open(FileMode.Open, FileAccess.Read, FileShare.None);
        if (!TryResume(stream, resumePosition))
        {
            pipeline.Reset();
        }

        RateLimiter.Stream = pipeline;
        StreamUtil.Copy(stream, RateLimiter, streamCopyArgs);
        pipeline.Flush();
    }

    private bool TryResume(Stream stream, long position)
    {
        try
        {
            if (stream.CanSeek)
            {
                stream.Position = position;
            }

            return stream.CanSeek || position == 0;
        }
        catch (SeekFailedException exception)
        {
            config.Logger.Trace("{0} Starting at the beginning of the file instead.", exception.Message);
            return false;
        }
    }

    /// <summary>When the disk is too full for the file, that is what the player should hear.</summary>
    private Exception Explain(Exception exception)
    {
        if (exception is AsyncControlException)
        {
            return exception;
        }

        config.Logger.Error("{0}: could not be fetched; {1}", entry, exception.Message);
        var required = entry.File.Size + entry.File.CompressedSize;
        var free = entry.UncompressedFileRef!.FileSystem.GetFreeDiskSpace();
        return free < required
            ? new OutOfDiskSpaceException(required, free, $"Out of disk space while fetching {entry}: {required} bytes required, {free} available.", exception)
            : exception;
    }

    private void DeleteLeftovers()
    {
        if (entry.CompressedFileRef is { Exists: true } compressed && (entry.HasValidHash || compressed.Length == 0))
        {
            compressed.Delete();
        }

        if (entry is { State: BatchEntryState.FailedToFetch, UncompressedFileRef: { Exists: true, Length: 0 } uncompressed })
        {
            uncompressed.Delete();
        }
    }
}
