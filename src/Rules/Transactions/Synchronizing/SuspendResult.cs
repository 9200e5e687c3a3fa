namespace TransactionSystem;

public sealed record SuspendResult(SuspendState ResultType);
