/*
 * Pairs an init call's status code with its decoded result; either may be null.
 */
namespace TransactionSystem;

public sealed record InitEndpointResponse(int? StatusCode, InitResult? InitResult);
