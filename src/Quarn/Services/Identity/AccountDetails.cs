using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account as this device keeps it.</summary>
public sealed record AccountDetails : AccountReply<AccountDetails>
{
    public AccountDetails()
    {
    }

    public AccountDetails(
        InstallCredentials? installCredentials,
        GameAccount? gameAccount,
        QisToken? qisToken,
        UserAccount? userAccount = null,
        SsoToken? ssoToken = null,
        IReadOnlyDictionary<string, object?>? metadata = null)
        : base(gameAccount, qisToken, userAccount, ssoToken) => (InstallCredentials, Metadata) = (installCredentials, metadata);

    public InstallCredentials? InstallCredentials { get; private set; }

    /// <summary>What the program notes about the account, as JSON values.</summary>
    public IReadOnlyDictionary<string, object?>? Metadata { get; private set; }

    /// <summary>Only this device can prove whose it is.</summary>
    public bool IsAnonymous => GameAccount?.Logins is not { Count: > 0 } && UserAccount is null;

    /// <summary>Keeps what the device knows already and the service left out.</summary>
    public static AccountDetails? From(AccountCreated? accountCreated, AccountDetails? accountExisting) => !Preconditions.NotNull(accountCreated, "accountCreated") ? null : new(
        accountCreated!.InstallCredentials ?? accountExisting?.InstallCredentials ?? new InstallCredentials(0, ""),
        accountCreated.GameAccount,
        accountCreated.QisToken,
        accountCreated.UserAccount,
        accountCreated.SsoToken,
        accountExisting is null ? new Dictionary<string, object?>() : accountExisting.Metadata);

    public static AccountDetails? From(AccountUpdated? accountUpdated, AccountDetails? accountExisting) => !Preconditions.NotNull(accountUpdated, "accountUpdated") ? null : new(
        accountExisting?.InstallCredentials,
        accountUpdated!.GameAccount,
        accountUpdated.QisToken,
        accountUpdated.UserAccount,
        accountUpdated.SsoToken,
        accountExisting?.Metadata);

    /// <summary>Nothing on this device can prove it.</summary>
    public static AccountDetails? From(AccountImpersonated? accountImpersonated) => !Preconditions.NotNull(accountImpersonated, "accountImpersonated")
        ? null
        : new(new InstallCredentials(0, ""), accountImpersonated!.GameAccount, accountImpersonated.Token);

    public void UpdateToken(QisToken? token)
    {
        if (Preconditions.NotNull(token, "token"))
        {
            QisToken = token;
        }
    }

    public void SetMetadata(IDictionary<string, object?>? metadata)
    {
        if (Preconditions.NotNull(metadata, "metadata"))
        {
            Metadata = metadata!.AsReadOnly();
        }
    }

    public bool Equals(AccountDetails? other) =>
        base.Equals(other) && InstallCredentials == other!.InstallCredentials && HaveSameContents(Metadata, other.Metadata);

    public override int GetHashCode() => HashCode.Combine(base.GetHashCode(), InstallCredentials, Metadata?.Count);

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "install_credentials":
                InstallCredentials = InstallCredentials.Parse(reader);
                return true;
            case "metadata":
                Metadata = reader.ReadDictionary() ?? [];
                return true;
            default:
                return base.ReadMember(key, reader);
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.PutIfSet("install_credentials", InstallCredentials);
        base.WriteMembers(json);
        if (Metadata is not null)
        {
            json.PutSerialized("metadata", Json.Serialize(Metadata));
        }
    }

    private static bool HaveSameContents(IReadOnlyDictionary<string, object?>? one, IReadOnlyDictionary<string, object?>? other) =>
        one is null || other is null
            ? one is null && other is null
            : one.Count == other.Count && one.All(entry => other.TryGetValue(entry.Key, out var value) && Json.Serialize(entry.Value) == Json.Serialize(value));
}
