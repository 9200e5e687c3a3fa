/*
 * Pairs a batch call's status code with its decoded result; either may be null.
 */
namespace TransactionSystem;

public sealed record BatchEndpointResponse(int? StatusCode, BatchResult? BatchResult);
