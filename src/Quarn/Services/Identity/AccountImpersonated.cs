using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Another player's account with a token for it. The token belongs into no log.</summary>
public sealed class AccountImpersonated(IReadOnlyDictionary<string, object?>? gameAccount, IReadOnlyDictionary<string, object?>? token)
{
    public IReadOnlyDictionary<string, object?>? GameAccount { get; } = gameAccount;

    public IReadOnlyDictionary<string, object?>? Token { get; } = token;

    public string ToJson()
    {
        var json = new Dictionary<string, object?>();
        if (GameAccount is not null)
        {
            json["account"] = GameAccount;
        }

        if (Token is not null)
        {
            json["token"] = Token;
        }

        return Json.Serialize(json);
    }
}
