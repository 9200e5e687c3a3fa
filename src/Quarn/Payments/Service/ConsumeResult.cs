namespace Quarn.Payments.IAP.Impl;

/// <summary>The HTTP statuses of the answer.</summary>
public enum ConsumeResult
{
    Successful = 200,
    Unfulfilled = 403,
    BadRequest = 422,
    Failed = 500,
}
