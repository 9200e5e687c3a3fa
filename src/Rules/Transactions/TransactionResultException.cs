namespace TransactionSystem;

/// <summary>Ends a transaction with a result, from wherever in its rule.</summary>
public sealed class TransactionResultException(TransactionResultType resultType, string? message = null, bool logCallstack = false) : Exception
{
    public TransactionResultType ResultType { get; } = resultType;

    /// <summary>Becomes the result's message, and may be null like that.</summary>
    public override string Message { get; } = message!;

    public bool LogCallstack { get; } = logCallstack;
}
