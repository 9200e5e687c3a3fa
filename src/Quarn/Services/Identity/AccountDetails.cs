using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account as this device keeps it, and as the identity service sends it.</summary>
public sealed record AccountDetails(InstallCredentials? InstallCredentials, GameAccount? GameAccount, QisToken? QisToken)
{
    public static AccountDetails? Parse(IDictionary<string, object?>? json) => json is null ? null : new AccountDetails(
        InstallCredentials.Parse(json.GetDictionary("install_credentials")),
        GameAccount.Parse(json.GetDictionary("game_account")),
        QisToken.Parse(json.GetDictionary("qis_token")));

    public Dictionary<string, object?> ToJson()
    {
        var json = new Dictionary<string, object?>();
        Put("install_credentials", InstallCredentials?.ToJson());
        Put("game_account", GameAccount?.ToJson());
        Put("qis_token", QisToken?.ToJson());
        return json;

        void Put(string key, object? value)
        {
            if (value is not null)
            {
                json[key] = value;
            }
        }
    }
}
