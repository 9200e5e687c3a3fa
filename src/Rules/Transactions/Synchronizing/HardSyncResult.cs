namespace TransactionSystem;

/// <param name="ResultType">The outcome.</param>
/// <param name="SyncResult">Of the local changes, under the old account.</param>
/// <param name="PullResult">Of the new account's saved game; null when the push before it failed.</param>
/// <param name="Message">Why the pull failed.</param>
public sealed record HardSyncResult(HardSyncResultType ResultType, SyncResult SyncResult, PullResult? PullResult = null, string? Message = null)
{
    public override string ToString() => $"HardSyncResult(HardSyncResultType.{ResultType}, {(Message is null ? "null" : $"\"{Message}\"")})";
}
