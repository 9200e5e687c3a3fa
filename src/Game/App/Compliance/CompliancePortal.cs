/*
 * Fetches a pin from the service and opens the portal page with it. GetPin sends the request and
 * passes the reply to Decode, which accepts a pin only if the app and the player in the reply are
 * the ones asked for. Failures that are detected here go through Fail, which logs them and returns
 * an empty string, so callers check the length. ComplianceHelper passes the result on to Open even
 * when it is empty.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The page on which players manage their data. A pin that counts once tells it who comes.</summary>
internal sealed class CompliancePortal(ServiceClientBase serviceClient, ModelRoot game)
{
    private const int AccountDeletedStatus = -12;

    private Pid Player => game.LocalPlayerInfo.Pid.Value;

    /// <summary>Empty when the service gives none; the log says why.</summary>
    public async Task<string> GetPin()
    {
        // Comparing with true also covers a missing session, where the expression is null.
        if (serviceClient.Session?.HasToken != true)
        {
            return Fail("Missing auth token");
        }

        var address = $"{QuarnConstants.ComplianceUrl}/{QuarnConstants.AppId}/players/{Player}/pin";
        var result = await serviceClient.RequestString(address, WebMethod.Post, new Dictionary<string, object?>());
        if (!result.IsSuccessful)
        {
            return Fail($"Pin Request Failure &url={address} &error={result.Response?.Text}");
        }

        if (result.Response is not { } response)
        {
            return Fail("No Response");
        }

        if (response.Status == AccountDeletedStatus)
        {
            // Stored before returning, because OpenPortalUrlAsync reads this state together with
            // the empty pin to decide whether to call CheckGdprFlag.
            ComplianceHelper.UpdateComplianceState(ComplianceState.DeleteNow);
            return Fail("Account deleted");
        }

        return Decode(response.Text);
    }

    public void Open(ComplianceCategoryKeys type, string pin)
    {
        var portal = game.ProtoDB.GetSetting(Settings.CompliancePortalURL)?.stringValue ?? "";
        // A missing setting has become an empty string, which is no absolute address, so it ends
        // here too and no browser opens.
        if (!Uri.TryCreate(portal, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Fail("The portal has no web address.");
            return;
        }

        var page = type == ComplianceCategoryKeys.CCPA ? "/ccpa/" : "/";
        var locale = ClientPackages.Instance.Localization.LocaleSelector.CurrentLocale.Code;
        // Pin and locale are escaped so that each stays one parameter: a pin "a&b" is sent as
        // "a%26b".
        Browser.Open(
            $"{portal}/portal/#/app/{QuarnConstants.AppId}/player/{Player}{page}?playerPin={Uri.EscapeDataString(pin)}&locale={Uri.EscapeDataString(locale)}");
    }

    internal string Decode(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return Fail("No Response text");
        }

        if (Parse(text) is not { } reply)
        {
            return Fail($"No Response Json &test={text}");
        }

        var status = reply.GetInt("status_code");
        // Looked at before the data, so a reply that holds both counts as a failure.
        if (reply.GetDictionary("error_data") is { } error)
        {
            return Fail($"Error Response Data &statusCode={status} &error={Json.Serialize(error)}");
        }

        if (reply.GetDictionary("data") is not { } data)
        {
            return Fail($"No Response Data &statusCode={status}");
        }

        // A missing app_id is read as "0", which then shows up in the log as the wrong app.
        var (app, player, pin) = (data.GetString("app_id") ?? "0", data.GetLong("player_id"), data.GetString("pin"));
        return app != QuarnConstants.AppId ? Fail($"Bad AppID &gdprAppId={app}")
            : player != Player.Value ? Fail($"Bad PlayerId &gdprPlayerId={player}")
            : string.IsNullOrEmpty(pin) ? Fail("Bad Pin")
            : pin;
    }

    private static Dictionary<string, object?>? Parse(string text)
    {
        try
        {
            // JSON that is not an object gives null through the cast, just as malformed text does
            // through the catch.
            return Json.Deserialize(text) as Dictionary<string, object?>;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private static string Fail(string message)
    {
        Log<ComplianceHelper>.Error(message);
        return "";
    }
}
