using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>The accounts that this device has.</summary>
public abstract class AccountStoreBase
{
    /// <summary>The one whose token is the newest.</summary>
    public abstract AccountDetails? GetLastUsedAccount();

    public abstract IReadOnlyList<AccountDetails> GetAccounts();

    /// <summary>Takes the place of the one with the same install credentials.</summary>
    public abstract void Save(AccountDetails accountDetails);

    public abstract void Delete(long deviceId);

    public abstract void DeleteAll();
}
