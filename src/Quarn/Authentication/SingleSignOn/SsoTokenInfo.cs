using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>A person, and the token that proves it to the maker's other programs.</summary>
public sealed record SsoTokenInfo : IdentityRecord<SsoTokenInfo>
{
    public SsoTokenInfo()
    {
    }

    public SsoTokenInfo(UserAccount? userAccount, SsoToken? ssoToken)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(ssoToken, "ssoToken");
        checks.NotNull(userAccount, "userAccount");
        if (checks.IsSuccessful)
        {
            (UserAccount, SsoToken) = (userAccount, ssoToken);
        }
    }

    public UserAccount? UserAccount { get; set; }

    public SsoToken? SsoToken { get; set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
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
        json.PutIfSet("user_account", UserAccount);
        json.PutIfSet("sso_token", SsoToken);
    }
}
