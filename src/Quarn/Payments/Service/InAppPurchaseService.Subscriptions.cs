/*
 * Reclaims subscriptions from receipts, asks whether a user may have introductory pricing, and
 * lists a user's subscriptions. Both reclaim methods go through Reclaim, which judges by the HTTP
 * status; the two queries send their request with RequestJson and read the JSON answer. They wait
 * for a callback on the request and then inspect the finished task, so a canceled or faulted call
 * becomes an error result. Client, settings and request header are shared with the rest of the
 * class.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Subscriptions.</summary>
public sealed partial class InAppPurchaseService
{
    private const string IOSReclaimResource = "/v3/subscriptions/ios/reclaim";
    private const string AndroidReclaimResource = "/v3/subscriptions/google_play/reclaim";
    private const string SubscriptionIntroductoryPricingEligibilityResource = "/v3/subscriptions/{0}/getSubscriptionIntroPriceEligible";
    private const string UserSubscriptionInformation = "/v3/subscriptions/getUserSubscriptions?active={0}";

    public override Task<Result> SubscriptionReclaim(string? receipt)
    {
        // The receipt is checked here when a user is signed in. Otherwise Reclaim answers first,
        // so that a missing sign-in is reported rather than a bad receipt.
        if (serviceClient.HasUserAuth && !Preconditions.NotNullOrEmpty(receipt, "Receipt cannot be Null or Empty"))
        {
            return Task.FromResult(Result.Error(null, $"Receipt is invalid. Receipt = {receipt}", e: new Exception("Invalid Receipt")));
        }

        return Reclaim(IOSReclaimResource, "receipt", receipt);
    }

    /// <summary>
    /// The list goes out under "receipts", the single receipt of the other overload under
    /// "receipt".
    /// </summary>
    public override Task<Result> SubscriptionReclaim(List<Dictionary<string, object?>> receiptsData) =>
        Reclaim(AndroidReclaimResource, "receipts", receiptsData);

    public override async Task<SubscriptionIntroductoryPricingEligibilityResult> GetSubscriptionIntroductoryPricingStatus()
    {
        const string Name = nameof(GetSubscriptionIntroductoryPricingStatus) + "::";
        // The SKU becomes part of the path, so an empty one would ask for a different address.
        if (string.IsNullOrEmpty(settings.GameSku))
        {
            return Fail($"{Name} Game SKU was null or empty.");
        }

        var path = string.Format(CultureInfo.InvariantCulture, SubscriptionIntroductoryPricingEligibilityResource, settings.GameSku);
        var request = RequestJson(path, WebMethod.Get);
        // Waits for the callback and not for the request itself, so that the state of the request
        // can be examined next.
        await request.Callback(static _ => { });
        if (!request.IsCompletedSuccessfully)
        {
            return Fail($"{Name} Task is either cancelled or faulted.", request.Exception?.InnerException);
        }

        // A 200 without a body doesn't match the second case and ends in the last one, as an error
        // that names status 200.
        return request.Result.DropErrors().Response?.Status switch
        {
            null => Fail($"{Name} Task response was null."),
            200 when request.Result.ResponseValue is { } answer => new SubscriptionIntroductoryPricingEligibilityResult(answer),
            var status => Fail($"{Name} Default case with response status = {status}"),
        };

        static SubscriptionIntroductoryPricingEligibilityResult Fail(string message, Exception? exception = null)
        {
            Log<InAppPurchaseService>.Error(exception, message);
            return new SubscriptionIntroductoryPricingEligibilityResult(new ErrorInfo(null, message, null, exception));
        }
    }

    public override async Task<Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>> GetUserSubscriptionsInformation(bool active)
    {
        const string Name = nameof(GetUserSubscriptionsInformation) + "::";
        if (string.IsNullOrEmpty(settings.GameSku))
        {
            return Failed<IReadOnlyDictionary<string, SubscriptionInfo>>($"{Name} Game SKU was null or empty.");
        }

        // A bool is formatted with a capital letter, so the query reads "active=True" or
        // "active=False".
        var request = RequestJson(string.Format(CultureInfo.InvariantCulture, UserSubscriptionInformation, active), WebMethod.Get);
        await request.Callback(static _ => { });
        if (!request.IsCompletedSuccessfully)
        {
            return Failed<IReadOnlyDictionary<string, SubscriptionInfo>>("Task faulted or cancelled.");
        }

        // Checked before the status, so that the caller gets the service's own error rather than
        // one made from the number.
        if (!request.Result.IsSuccessful)
        {
            return Failed<IReadOnlyDictionary<string, SubscriptionInfo>>(request.Result.ErrorInfo);
        }

        // A missing response has a null status, which is also "not 200", and ends here too.
        if (request.Result.Response?.Status is var status and not 200)
        {
            return Failed<IReadOnlyDictionary<string, SubscriptionInfo>>($"{Name} Default case with response status = {status}");
        }

        // A missing key falls back to an empty list and succeeds with no subscriptions; a value
        // that is no list gives the error. The entries must be objects with distinct product ids,
        // since the cast and ToDictionary throw otherwise.
        return request.Result.ResponseValue.GetObject("subscriptions", new List<object?>()) is IList<object?> subscriptions
            ? Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>.Success(subscriptions
                .Select(static subscription => SubscriptionInfo.FromDictionary((IDictionary<string, object?>)subscription!))
                .ToDictionary(static subscription => subscription.ProductId))
            : Failed<IReadOnlyDictionary<string, SubscriptionInfo>>("Could not parse subscription array. Array is null.");
    }

    private static Result<T, ErrorInfo> Failed<T>(string message) => Failed<T>(new ErrorInfo(null, message));

    private static Result<T, ErrorInfo> Failed<T>(ErrorInfo error) => Result<T, ErrorInfo>.Error(error, error.Message);

    /// <summary>
    /// Shared by both stores, which differ in path, key and the form of the receipts. Success
    /// carries no data, so the answer is requested as plain text and its content is not read.
    /// </summary>
    private async Task<Result> Reclaim(string path, string key, object? receipts)
    {
        const string Name = "InAppPurchaseService.HandleSubscriptionReclaimTask::";
        if (!serviceClient.HasUserAuth)
        {
            return Result.Error(null, "Client does not have user authentication.", e: new Exception("Not Authorized"));
        }

        Log<InAppPurchaseService>.Info("{0}{1}", ServiceName, path);
        // Must stay directly before the request, because the client uses the header for its next
        // request.
        serviceClient.SetAdditionnalHeaders(RequestHeader);
        var body = new Dictionary<string, object?>
        {
            ["gameSku"] = settings.GameSku, [key] = receipts, ["device"] = DeviceDict, ["clientId"] = ClientId,
        };
        var request = serviceClient.RequestString(ServiceName + path, WebMethod.Post, body, null, overrideSettings);
        await request.Callback(static _ => { });
        if (!request.IsCompletedSuccessfully)
        {
            // Cancellation is asked first because a canceled task has no exception to unwrap. For
            // a faulted one the inner exception is passed on, without the wrapper that the task
            // puts around it.
            return request.IsCanceled
                ? Result.Error(null, $"{Name} Task is cancelled.")
                : Result.Error(null, $"{Name} Task is faulted.", e: request.Exception!.InnerException);
        }

        // The status decides, whatever else the answer says.
        switch (request.Result.DropErrors().Response?.Status)
        {
            case null:
                return Result.Error(null, "Task result response is null");
            case 200:
                Log<InAppPurchaseService>.Info($"{Name} Succeeded.");
                return Result.Success();
            // These statuses and the unknown ones below both end as errors, but the unknown ones
            // are also logged. So 404 gives an error naming the code, while 201 is logged and
            // counts as unhandled, not as success.
            case (403 or 404 or 422 or 500) and var status:
                return Result.Error(null, $"{Name} Something went wrong with code = {status} ");
            case var status:
                Log<InAppPurchaseService>.Info($"{Name} Not handled case for code = {status}");
                return Result.Error(null, "Unhandled Status code.");
        }
    }
}
