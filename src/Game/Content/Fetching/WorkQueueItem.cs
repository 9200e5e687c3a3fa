namespace Spirefold;

/// <summary>One file to fetch, on its way to a worker.</summary>
/// <param name="AsyncControlHandle">Stops the work on it.</param>
public sealed record WorkQueueItem(Batch Batch, BatchEntry BatchEntry, SingleBatchWorkQueue Queue, AsyncControlHandle AsyncControlHandle);
