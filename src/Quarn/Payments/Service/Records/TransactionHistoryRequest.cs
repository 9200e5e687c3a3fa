/*
 * Says which page of past purchases is wanted, and how long pages are.
 */
namespace Quarn.Payments.IAP;

public sealed class TransactionHistoryRequest
{
    public int Page { get; set; } = 1;

    public int PerPage { get; set; } = 100;

    public override string ToString() => $"[Page={Page}, PerPage={PerPage}]";
}
