namespace TransactionSystem;

/// <param name="ResultType">The outcome.</param>
/// <param name="InitResult">The server's answer, when there was one.</param>
/// <param name="Message">What failed; for <see cref="PullResultType.RemoteBlobRequiresClientUpgrade"/> the version found.</param>
public sealed record PullResult(PullResultType ResultType, InitResult? InitResult = null, string? Message = null)
{
    public override string ToString() => $"PullResult(PullResultType.{ResultType}, {(Message is null ? "null" : $"\"{Message}\"")})";
}
