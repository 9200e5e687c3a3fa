namespace Quarn.Payments.IAP;

/// <param name="StatusCode">The HTTP status of the answer.</param>
public sealed record MakeWebPurchaseResult(int StatusCode, IReadOnlyDictionary<string, object?> Response)
{
    public const int ReviewState = 201;
    public const int RequiresAuthAction = 202;
}
