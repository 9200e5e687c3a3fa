namespace TransactionSystem;

/// <summary>Without any set, a pull takes over whatever is new.</summary>
public readonly record struct PullOptions
{
    /// <summary>Pulls although transactions wait for the server. Only counts when the local saved game is kept anyway.</summary>
    public bool SkipUnpushedBatchesCheck { get; init; }

    public TakeBatchLabelMode TakeBatchLabelMode { get; init; }

    public TakeVariantsMode TakeVariantsMode { get; init; }

    public TakeRemoteBlobMode TakeRemoteBlobMode { get; init; }
}
