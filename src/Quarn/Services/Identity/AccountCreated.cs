using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account that is new to this device, with what the device proves itself with from now on.</summary>
public sealed record AccountCreated : AccountReply<AccountCreated>
{
    public AccountCreated()
    {
    }

    public AccountCreated(
        InstallCredentials? installCredentials,
        GameAccount? gameAccount,
        QisToken? qisToken,
        UserAccount? userAccount = null,
        SsoToken? ssoToken = null,
        VerificationMethod? verificationMethod = null)
        : base(gameAccount, qisToken, userAccount, ssoToken) => (InstallCredentials, VerificationMethod) = (installCredentials, verificationMethod);

    public InstallCredentials? InstallCredentials { get; private set; }

    /// <inheritdoc cref="AccountUpdated.VerificationMethod"/>
    public VerificationMethod? VerificationMethod { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "install_credentials":
                InstallCredentials = InstallCredentials.Parse(reader);
                return true;
            case "verification_method":
                VerificationMethod = IdentityServiceUtils.StringToVerificationMethod(reader.ReadString()?.ToString());
                return true;
            default:
                return base.ReadMember(key, reader);
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("install_credentials", InstallCredentials);
        base.WriteMembers(json);
    }
}
