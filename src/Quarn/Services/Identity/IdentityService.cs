using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Asks the identity service over HTTP.</summary>
public sealed class IdentityService(ServiceClientBase serviceClient) : IdentityServiceBase
{
    private static readonly Dictionary<string, IdentityServiceErrorCategory> Categories = new()
    {
        ["qis.account.accountNotFound"] = IdentityServiceErrorCategory.NotFound,
        ["qis.gdpr.account.accountNotFound"] = IdentityServiceErrorCategory.NotFound,
        ["qis.server.internalError"] = IdentityServiceErrorCategory.ServerInternal,
        ["qis.request.denied"] = IdentityServiceErrorCategory.RequestDenied,
        ["qis.auth.invalidAccountCredentials"] = IdentityServiceErrorCategory.InvalidInstallCredentials,
    };

    private string Root => $"qis/v2/app/{serviceClient.Settings.QuarnAppId}";

    public override Task<Result<AccountDetails, IdentityServiceError>> Create(string? locale) =>
        Request("/account/create", new() { ["locale"] = locale });

    public override Task<Result<AccountDetails, IdentityServiceError>> RefreshToken(InstallCredentials credentials, string tokenValue) =>
        Request("/token/refresh", new() { ["install_credentials"] = credentials.ToJson(), ["token"] = tokenValue });

    public override Task<Result<AccountImpersonated, IdentityServiceError>> Impersonate(Pid playerId) =>
        Task.FromResult(Result<AccountImpersonated, IdentityServiceError>.Error(
            new IdentityServiceError(1, IdentityServiceErrorCategory.PreconditionFailure, "This program can't take another player's place.", null)));

    private static Result<AccountDetails, IdentityServiceError> Read(ServiceClientResult<string> result)
    {
        if (result.Response is null)
        {
            return Failed(IdentityServiceErrorCategory.NoConnection, "No response");
        }

        Dictionary<string, object?>? reply = null;
        try
        {
            reply = Json.Deserialize(result.Response.Text) as Dictionary<string, object?>;
        }
        catch (FormatException exception)
        {
            Log<IdentityService>.Error(exception, "The identity service's answer can't be read.");
        }

        if (result.IsSuccessful && AccountDetails.Parse(reply?.GetDictionary("data")) is { GameAccount: not null, QisToken: not null } account)
        {
            return Result<AccountDetails, IdentityServiceError>.Success(account);
        }

        var error = reply?.GetDictionary("error_data");
        return Failed(Categories.GetValueOrDefault(error?.GetString("category") ?? ""), error?.GetString("message"));
    }

    private static Result<AccountDetails, IdentityServiceError> Failed(IdentityServiceErrorCategory category, string? message) =>
        Result<AccountDetails, IdentityServiceError>.Error(new IdentityServiceError(0, category, message, null), message);

    private async Task<Result<AccountDetails, IdentityServiceError>> Request(string path, Dictionary<string, object?> body) =>
        Read(await serviceClient.SimpleRequestString(Root + path, WebMethod.Post, body));
}
