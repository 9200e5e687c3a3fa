using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account after a change, or with a new token.</summary>
public sealed record AccountUpdated : AccountReply<AccountUpdated>
{
    public AccountUpdated()
    {
    }

    public AccountUpdated(
        GameAccount? gameAccount, QisToken? qisToken, UserAccount? userAccount = null, SsoToken? ssoToken = null, VerificationMethod? verificationMethod = null)
        : base(gameAccount, qisToken, userAccount, ssoToken) => VerificationMethod = verificationMethod;

    /// <summary>How a new address is to be proved. Null when there is nothing to prove.</summary>
    public VerificationMethod? VerificationMethod { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        if (key != "verification_method")
        {
            return base.ReadMember(key, reader);
        }

        VerificationMethod = IdentityServiceUtils.StringToVerificationMethod(reader.ReadString()?.ToString());
        return true;
    }
}
