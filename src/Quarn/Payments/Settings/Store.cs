/*
 * Lists the stores; each enum has its own numbering, so GooglePlay is 1 in Store but 0 in
 * AndroidStore.
 */
namespace Quarn.Payments.IAP;

/// <summary>The stores of the platforms.</summary>
public enum Store
{
    Apple = 0,
    GooglePlay = 1,
    Amazon = 2,
    Facebook = 3,
    Microsoft = 4,
    Simulator = 5,
    Stripe = 6,
}

public enum AndroidStore
{
    GooglePlay = 0,
    Amazon = 1,
}

public enum WebStore
{
    Facebook = 0,
    Stripe = 1,
}
