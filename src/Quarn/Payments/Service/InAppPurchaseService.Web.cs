/*
 * Buys in the browser store, fetches its configuration and deletes saved cards. The three calls
 * send JSON with RequestJson and pass the task to ResultOrNull, which leaves three outcomes: null
 * for a call that was canceled or faulted, a successful result, and a result with the service's
 * error. Purchase and configuration turn the last into a failed Result; deleting cards logs it and
 * returns null.
 */
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The store in the browser.</summary>
public sealed partial class InAppPurchaseService
{
    private const string WebPurchaseResource = "/v3/purchases";
    private const string DeleteResource = "/v3/cards";
    private const string WebConfigResource = "/v3/config";

    public override async Task<Result<MakeWebPurchaseResult, ErrorInfo>> MakeWebPurchase(
        string id, string? email, string requestId, string productId, bool isUsingSavedCard, bool shouldSaveCard, IDictionary<string, object?>? metadata)
    {
        // The id is either a saved card or a new payment source, and the flag chooses its key.
        // With isUsingSavedCard it goes out as "card_to_charge" and "save_card" is false, even if
        // shouldSaveCard is true, since that card is already kept.
        var body = new Dictionary<string, object?>
        {
            ["device"] = DeviceDict,
            ["product_id"] = productId,
            ["request_id"] = requestId,
            ["client_id"] = ClientId,
            ["save_card"] = shouldSaveCard && !isUsingSavedCard,
            [isUsingSavedCard ? "card_to_charge" : "payment_source_id"] = id,
        };
        // Email and metadata are optional: without a value, their keys are left out of the body.
        AddUnlessEmpty(body, "receipt_email", email);
        if (metadata is not null)
        {
            body["metadata"] = metadata;
        }

        var result = await ResultOrNull(RequestJson(WebPurchaseResource, WebMethod.Post, body));
        // Null must be matched before the last case, which reads the error of a result. A
        // successful result without a response reports status 0.
        return result switch
        {
            null => Failed<MakeWebPurchaseResult>("MakeWebPurchase Web Request task was cancelled or faulted."),
            { IsSuccessful: true } => Result<MakeWebPurchaseResult, ErrorInfo>.Success(
                new MakeWebPurchaseResult(result.Response?.Status ?? 0, result.ResponseValue)),
            _ => Failed<MakeWebPurchaseResult>(result.ErrorInfo!),
        };
    }

    public override async Task<Result<WebConfigResult, ErrorInfo>> GetWebConfig()
    {
        // Without a signed-in user no request is sent.
        if (!serviceClient.HasUserAuth)
        {
            return Failed<WebConfigResult>("No session is available to request the IAP SDK web config info.");
        }

        var result = await ResultOrNull(RequestJson($"{WebConfigResource}?store={settings.ActiveStoreName}", WebMethod.Get));
        return result switch
        {
            null => Failed<WebConfigResult>("GetWebConfig Web Request task was cancelled or faulted."),
            { IsSuccessful: true } => Result<WebConfigResult, ErrorInfo>.Success(WebConfigResult.FromDictionary(result.ResponseValue)),
            _ => Failed<WebConfigResult>(result.ErrorInfo!),
        };
    }

    public override async Task<IReadOnlyList<WebStoreCardInfo>?> DeleteSavedCard(IReadOnlyList<string> cardsToDelete)
    {
        Log<InAppPurchaseService>.Info("Calling 'Delete saved card' endpoint {0}", DeleteResource);
        var result = await ResultOrNull(RequestJson(DeleteResource, WebMethod.Post, new Dictionary<string, object?> { ["cards_to_delete"] = cardsToDelete }));
        // The pattern catches both null and an unsuccessful result; the log tells them apart by
        // code.
        if (result is not { IsSuccessful: true })
        {
            Log<InAppPurchaseService>.Error(result is null
                ? "Could not delete the saved card. Task was cancelled or faulted. code=delete_card_exception"
                : "Could not delete the saved card. Task was unsuccessful. code=delete_card_failed error=" + result.ErrorInfo!.Message);
            // Null says that the call failed. After a success the caller gets the list of cards
            // that are still active.
            return null;
        }

        return [.. result.ResponseValue.GetListOrDefault<IDictionary<string, object?>>("active_cards")
            .Select(static card => WebStoreCardInfo.FromDictionary(card, WebStoreCardInfo.ServerKeySchema))];
    }

    /// <summary>Null for a call that was canceled or failed.</summary>
    private static async Task<ServiceClientResult<Dictionary<string, object?>>?> ResultOrNull(Task<ServiceClientResult<Dictionary<string, object?>>> request)
    {
        // The callback is awaited in place of the request, so a fault doesn't throw here and the
        // state can be read afterwards.
        await request.Callback(static _ => { });
        return request.IsCompletedSuccessfully ? request.Result : null;
    }
}
