/*
 * Says why fetching unconsumed transactions failed; UnsupportedStore doubles as the HTTP status it
 * is compared with.
 */
namespace Quarn.Payments.IAP.Impl;

public enum FetchUnconsumedError
{
    RequestFailed = -2100,
    EmptyResponse = -2110,
    InvalidResponse = -2120,
    NoUserAuth = 1,
    UnsupportedStore = 403,
}
