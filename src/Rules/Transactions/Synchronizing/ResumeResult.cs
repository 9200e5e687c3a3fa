namespace TransactionSystem;

public sealed record ResumeResult(ResumeResultType ResultType);
