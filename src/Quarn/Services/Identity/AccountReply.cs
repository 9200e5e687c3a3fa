using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account with a token for it. Members that the service leaves out are null.</summary>
public abstract record AccountReply<TSelf> : IdentityRecord<TSelf>
    where TSelf : AccountReply<TSelf>, new()
{
    protected AccountReply()
    {
    }

    protected AccountReply(GameAccount? gameAccount, QisToken? qisToken, UserAccount? userAccount, SsoToken? ssoToken) =>
        (GameAccount, QisToken, UserAccount, SsoToken) = (gameAccount, qisToken, userAccount, ssoToken);

    public GameAccount? GameAccount { get; private set; }

    public QisToken? QisToken { get; protected set; }

    /// <summary>Of an anonymous account there is none.</summary>
    public UserAccount? UserAccount { get; private set; }

    public SsoToken? SsoToken { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "game_account":
                GameAccount = GameAccount.Parse(reader);
                return true;
            case "qis_token":
                QisToken = QisToken.Parse(reader);
                return true;
            case "user_account":
                UserAccount = UserAccount.Parse(reader);
                return true;
            case "sso_token":
                SsoToken = SsoToken.Parse(reader);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("game_account", GameAccount);
        json.PutIfSet("qis_token", QisToken);
        json.PutIfSet("user_account", UserAccount);
        json.PutIfSet("sso_token", SsoToken);
    }
}
