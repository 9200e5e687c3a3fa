/*
 * Reads the plug-in's answer to a purchase into typed values and tells success, cancellation and
 * an already owned item apart. Parse takes the outer dictionary, and then ReadPurchase opens the
 * receipt JSON inside it for the order, product, time and token. An answer without a readable
 * receipt loses its Status there, so it can still count as cancelled or already owned but not as a
 * success.
 */
using System.Text;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What the plug-in says about a purchase.</summary>
public sealed class PurchaseGoogleCallbackResponse
{
    /// <summary>
    /// Result codes and billing response codes are two separate scales: 0 means cancelled here but
    /// Ok among the response codes below. Compare each value only with constants of its own group.
    /// </summary>
    public const int ResultOk = -1;
    public const int ResultCancelled = 0;

    public const int BillingResponseResultFeatureNotSupported = -2;
    public const int BillingResponseResultUnknown = -1;
    public const int BillingResponseResultOk = 0;
    public const int BillingResponseResultUserCanceled = 1;
    public const int BillingResponseResultServiceUnavailable = 2;
    public const int BillingResponseResultBillingUnavailable = 3;
    public const int BillingResponseResultItemUnavailable = 4;
    public const int BillingResponseResultDeveloperError = 5;
    public const int BillingResponseResultError = 6;
    public const int BillingResponseResultItemAlreadyOwned = 7;
    public const int BillingResponseResultItemNotOwned = 8;

    public bool Status { get; private set; }

    public int ResultCode { get; private init; }

    /// <summary>
    /// A missing code is Unknown and not 0, because 0 would mean Ok.
    /// </summary>
    public int ResponseCode { get; private init; } = BillingResponseResultUnknown;

    /// <summary>The receipt: JSON text, as the store signed it.</summary>
    public string? PurchaseData { get; private init; }

    public string? Signature { get; private init; }

    public int ErrorCode { get; private init; }

    public string? ErrorMessage { get; private init; }

    /// <summary>Only to be logged.</summary>
    public bool DoNotCreateTransaction { get; private init; }

    public string? OrderId { get; private set; }

    public string? PackageName { get; private set; }

    public string? ProductId { get; private set; }

    /// <summary>Milliseconds since 1970.</summary>
    public long PurchaseTime { get; private set; }

    public string? PurchaseToken { get; private set; }

    /// <summary>
    /// All three must agree: the plug-in's status with a readable receipt, the result code -1 and
    /// the response code 0.
    /// </summary>
    public bool IsSuccess => Status && ResultCode == ResultOk && ResponseCode == BillingResponseResultOk;

    /// <summary>
    /// The pattern covers both result codes before &amp;&amp; applies, so this means result -1 or
    /// 0, together with response 1. Status plays no part, since ReadPurchase clears it when an
    /// answer brings no receipt.
    /// </summary>
    public bool IsCancelled => ResultCode is ResultOk or ResultCancelled && ResponseCode == BillingResponseResultUserCanceled;

    /// <summary>
    /// Result 0 with response 7 matches. Result -1 with response 7 does not, and is handled as a
    /// general failure.
    /// </summary>
    public bool IsAlreadyOwned => ResultCode == ResultCancelled && ResponseCode == BillingResponseResultItemAlreadyOwned;

    /// <summary>
    /// Anything that does not deserialize to a dictionary is read as an empty one, which ends with
    /// Status false and the response code Unknown.
    /// </summary>
    public static PurchaseGoogleCallbackResponse Parse(string? json) =>
        Parse(Json.Deserialize(json) as IDictionary<string, object?> ?? new Dictionary<string, object?>());

    public static PurchaseGoogleCallbackResponse Parse(IDictionary<string, object?>? answer)
    {
        if (answer is null)
        {
            return new PurchaseGoogleCallbackResponse();
        }

        var response = new PurchaseGoogleCallbackResponse
        {
            Status = answer.GetBool("status"),
            ResultCode = answer.GetInt("RESULT_CODE"),
            ResponseCode = answer.GetInt("RESPONSE_CODE", BillingResponseResultUnknown),
            PurchaseData = answer.GetString("INAPP_PURCHASE_DATA"),
            Signature = answer.GetString("INAPP_DATA_SIGNATURE"),
            ErrorCode = answer.GetInt("errorCode"),
            ErrorMessage = answer.GetString("errorMessage"),
            DoNotCreateTransaction = answer.GetBool("no_transaction"),
        };
        // Must run after the initializer, since it reads PurchaseData and may take back the Status
        // set there.
        response.ReadPurchase();
        return response;
    }

    private void ReadPurchase()
    {
        if (Json.Deserialize(PurchaseData) is not IDictionary<string, object?> purchase)
        {
            Status = false;
            return;
        }

        OrderId = purchase.GetString("orderId");
        PackageName = purchase.GetString("packageName");
        ProductId = purchase.GetString("productId");
        PurchaseTime = purchase.GetLong("purchaseTime");
        PurchaseToken = purchase.GetString("purchaseToken");
        // The SHA-1 hash of the token, as 40 lowercase hex digits, stands in for the missing order
        // id. The same token gives the same id each time, so a purchase reported again can be
        // matched. Without a token OrderId stays empty, and the store makes up an id.
        if (string.IsNullOrEmpty(OrderId) && !string.IsNullOrEmpty(PurchaseToken))
        {
            Log<PurchaseGoogleCallbackResponse>.Info("Order id is empty. Using a hash of the purchase token instead.");
            OrderId = Convert.ToHexStringLower(CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes(PurchaseToken)));
        }
    }
}
