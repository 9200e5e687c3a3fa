namespace Quarn.Payments.IAP.Impl;

/// <param name="PassthroughDataSet">The requests by their ids, in the order of the file.</param>
/// <param name="AssociatedSet">The transactions that they became, by the requests' ids.</param>
public sealed record PassthroughDataLoadResult(
    OrderedDictionary<string, PassthroughData> PassthroughDataSet, OrderedDictionary<string, string?> AssociatedSet);
