using System.Globalization;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The items that were last for sale.</summary>
/// <param name="CatalogTimestamp">When they were put together, in UTC.</param>
public sealed record CachedCatalog(IReadOnlyList<PurchasableItem?> Items, DateTime CatalogTimestamp)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"[Items={string.Join(", ", Items)}, CatalogTimestamp={CatalogTimestamp}]");
}
