namespace TransactionSystem;

/// <param name="ResultType">Whether there was anything to recover.</param>
/// <param name="SyncResult">Null when there was not.</param>
public sealed record BlobRecoveryResult(BlobRecoveryResultType ResultType, SyncResult? SyncResult);
