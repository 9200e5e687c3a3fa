using System.Globalization;
using System.Security.Cryptography;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>Answers what the game asks of the identity service: a new account, and new tokens for those that there are.</summary>
internal sealed class LocalIdentityEndpoint(LocalStorage storage, Func<Pid, string> signIn) : ILocalEndpoint
{
    private const string Root = "qis/v2/app/";
    private const string BlobName = "install-secret";

    /// <summary>Nobody steals a token that never leaves the program.</summary>
    private static readonly TimeSpan TokenLifetime = TimeSpan.FromDays(365);

    public bool IsOpenToAll => true;

    public bool Serves(string path) => path.StartsWith(Root, StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid sender, LocalRequest request)
    {
        if (request.Path.EndsWith("/account/create", StringComparison.Ordinal))
        {
            var player = new Pid(RandomNumberGenerator.GetInt32(1, int.MaxValue) + ((long)RandomNumberGenerator.GetInt32(int.MaxValue >> 11) << 31));
            return await Accept(new InstallCredentials(player.Value, Convert.ToHexString(RandomNumberGenerator.GetBytes(32))));
        }

        if (!request.Path.EndsWith("/token/refresh", StringComparison.Ordinal))
        {
            return new LocalAnswer(404, "{}");
        }

        var body = Json.Deserialize(request.Body) as Dictionary<string, object?>;
        if (InstallCredentials.Parse(body?.GetDictionary("install_credentials")) is not { Identifier: > 0 } credentials)
        {
            return Refuse(400, "qis.request.malformed");
        }

        // An account that is not known here was made before these files were lost. The device has the player's only other copy.
        var stored = await storage.GetBlob(BlobOf(credentials), BlobType.Private);
        return stored.IsSuccessful && stored.Blob!.Blob != credentials.Secret
            ? Refuse(403, "qis.auth.invalidAccountCredentials")
            : await Accept(credentials);
    }

    private static BlobId BlobOf(InstallCredentials credentials) => new(new Pid(credentials.Identifier), BlobName);

    private static LocalAnswer Refuse(int status, string category) => new(status, Json.Serialize(new Dictionary<string, object?>
    {
        ["success"] = false,
        ["http_code"] = status,
        ["error_data"] = new Dictionary<string, object?> { ["code"] = status, ["category"] = category, ["message"] = "" },
    }));

    private async Task<LocalAnswer> Accept(InstallCredentials credentials)
    {
        if (!(await storage.GetBlobCas(BlobOf(credentials), BlobType.Private)).IsSuccessful)
        {
            await storage.CreateBlob(BlobOf(credentials), BlobType.Private, credentials.Secret ?? "");
            storage.Save();
        }

        var player = new Pid(credentials.Identifier);
        var now = TimeUtil.CurrentDateTime();
        var account = new AccountDetails(
            credentials,
            new GameAccount(active: true, (int)GameEnvironment.Current.QuarnAppId, logins: null, player),
            new QisToken(signIn(player), now, now + TokenLifetime));
        return new LocalAnswer(200, Json.Serialize(new Dictionary<string, object?>
        {
            ["success"] = true,
            ["http_code"] = 200,
            ["status_code"] = 0,
            ["data"] = account.ToJson(),
        }));
    }
}
