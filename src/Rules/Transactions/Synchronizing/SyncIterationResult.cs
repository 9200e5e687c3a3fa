namespace TransactionSystem;

/// <param name="Push">Comes first.</param>
/// <param name="Pull">Null when there was none.</param>
public sealed record SyncIterationResult(PushResult Push, PullResult? Pull);
