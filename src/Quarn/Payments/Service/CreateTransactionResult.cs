namespace Quarn.Payments.IAP.Impl;

/// <summary>What the purchase service says about a receipt: most are HTTP statuses.</summary>
public enum CreateTransactionResult
{
    NoUserAuth = 1,
    Successful = 200,
    Pending = 202,
    InvalidTransaction = 428,
    NetworkFailure = 500,
}
