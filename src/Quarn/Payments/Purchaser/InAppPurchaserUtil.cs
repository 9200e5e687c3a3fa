/*
 * Helps with small lookups around a purchase: the product address from the screening answer, a
 * product's id and a stable hash that stands for the buyer.
 */
using System.Globalization;
using System.Text;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Payments.IAP.Impl;

public static class InAppPurchaserUtil
{
    private const string UserHashPrefix = "u-";

    /// <summary>Where the product is shown; null unless the purchase service told.</summary>
    public static string? GetProductUrl(InAppPurchaseServiceResult? result)
    {
        Log<InAppPurchaser>.Trace("InAppPurchaser: GetProductUrl() result={0}", result);
        return result?.Response?.GetString("product_url");
    }

    /// <summary>Tells two buyers apart without telling who they are; null before the sign-in.</summary>
    public static string? ComputeUserHash(ServiceClientBase? serviceClient)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(serviceClient, "Invalid service client input - service client cannot be null");
        // The ?. lets this check run even when the client is null, so both problems can be
        // reported together.
        checks.NotNull(serviceClient?.Session, "Invalid service client input - session cannot be null");
        return checks.IsSuccessful ? ComputeUserHash(serviceClient!.Session!.Qid) : null;
    }

    /// <summary>
    /// Hashes the decimal digits of the id, culture-free so one buyer gives one hash everywhere:
    /// "u-" and the 40 hex digits of a SHA-1, 42 characters.
    /// </summary>
    public static string ComputeUserHash(Qid buyer) =>
        UserHashPrefix + Convert.ToHexStringLower(CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes(buyer.Value.ToString(CultureInfo.InvariantCulture))));

    public static string? ProductToId(CatalogProduct? product)
    {
        Preconditions.NotNull(product, "InAppPurchaserUtil.ProductToId - Invalid CatalogProduct provided. Value is null");
        return product?.ProductId;
    }
}
