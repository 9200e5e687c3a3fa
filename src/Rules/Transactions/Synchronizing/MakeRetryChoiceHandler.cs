namespace TransactionSystem;

public delegate Task<RetryChoice> MakeRetryChoiceHandler();
