using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Another player's account with a token for it.</summary>
public sealed record AccountImpersonated : IdentityRecord<AccountImpersonated>
{
    public AccountImpersonated()
    {
    }

    public AccountImpersonated(GameAccount? gameAccount, QisToken? token) => (GameAccount, Token) = (gameAccount, token);

    public GameAccount? GameAccount { get; private set; }

    public QisToken? Token { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "account":
                GameAccount = GameAccount.Parse(reader);
                return true;
            case "token":
                Token = QisToken.Parse(reader);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("account", GameAccount);
        json.PutIfSet("token", Token);
    }
}
