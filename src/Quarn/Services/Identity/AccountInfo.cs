using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Whom a login belongs to, without a token.</summary>
public sealed record AccountInfo : IdentityRecord<AccountInfo>
{
    public AccountInfo()
    {
    }

    public AccountInfo(GameAccount? gameAccount, UserAccount? userAccount) => (GameAccount, UserAccount) = (gameAccount, userAccount);

    public GameAccount? GameAccount { get; private set; }

    public UserAccount? UserAccount { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "game_account":
                GameAccount = GameAccount.Parse(reader);
                return true;
            case "user_account":
                UserAccount = UserAccount.Parse(reader);
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("game_account", GameAccount);
        json.PutIfSet("user_account", UserAccount);
    }
}
