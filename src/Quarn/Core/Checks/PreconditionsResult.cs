namespace Quarn.Core.ErrorHandling;

/// <summary>The outcome of a check; as a condition, true when it passed.</summary>
public readonly struct PreconditionsResult(string? errorMessage)
{
    /// <summary>Null when the check passed.</summary>
    public string? ErrorMessage { get; } = errorMessage;

    public static implicit operator bool(PreconditionsResult result) => result.ErrorMessage is null;
}
