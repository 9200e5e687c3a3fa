namespace Quarn.Payments.IAP;

/// <summary>One purchase of the past.</summary>
public sealed class TransactionHistory
{
    public string? TransactionId { get; init; }

    public string? ProductId { get; init; }

    public string? os { get; init; }

    public DateTimeOffset TransactionDateTimeOffset { get; init; }

    /// <summary>As a clock showed it where it was bought.</summary>
    public DateTime TransactionDate => TransactionDateTimeOffset.DateTime;
}
