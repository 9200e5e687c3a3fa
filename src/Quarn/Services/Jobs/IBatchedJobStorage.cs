namespace Quarn.Core.Util.Storage;

/// <summary>
/// Keeps the jobs of an uploader on the device until they are sent. Subscribe, then <see cref="Init"/>; to send, take the current batch with
/// <see cref="BeginBatch"/>, and give it back with <see cref="EndBatch"/> however the sending ended.
/// </summary>
public interface IBatchedJobStorage<T> : IDisposable
{
    /// <summary>Raised for each job that an earlier run has left.</summary>
    event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    /// <summary>The device is full.</summary>
    event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage;

    bool IsDisposed { get; }

    /// <summary>Reads back what is stored, and opens batch 0. Once.</summary>
    void Init();

    void Store(T job);

    /// <summary>Closes the current batch, and returns its id; new jobs go to the next one.</summary>
    int BeginBatch();

    /// <summary>Deletes a batch.</summary>
    void EndBatch(int batchId);
}
