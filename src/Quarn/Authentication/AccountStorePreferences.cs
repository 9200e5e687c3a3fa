using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Keeps the accounts as a JSON list in the preferences.</summary>
public sealed class AccountStorePreferences(PreferencesBase preferences, string appId) : AccountStoreBase
{
    public const string DefaultPreferencesKey = "quarn_accounts_v2";

    private readonly string key = $"{DefaultPreferencesKey}_{appId}";

    public override AccountDetails? GetLastUsedAccount() => GetAccounts().MaxBy(static a => a.QisToken?.IssuedAt ?? default);

    public override IReadOnlyList<AccountDetails> GetAccounts()
    {
        try
        {
            var stored = Json.Deserialize(preferences.GetString(key)) as List<object?> ?? [];
            return [.. stored.OfType<Dictionary<string, object?>>().Select(AccountDetails.Parse).OfType<AccountDetails>()];
        }
        catch (FormatException exception)
        {
            Log<AccountStorePreferences>.Error(exception, "The stored accounts can't be read.");
            return [];
        }
    }

    public override void Save(AccountDetails accountDetails)
    {
        var accounts = GetAccounts().ToList();
        var known = accounts.FindIndex(a => a.InstallCredentials?.Identifier == accountDetails.InstallCredentials?.Identifier);
        if (known < 0)
        {
            accounts.Add(accountDetails);
        }
        else
        {
            accounts[known] = accountDetails;
        }

        Write(accounts);
    }

    public override void Delete(long deviceId) => Write(GetAccounts().Where(a => a.InstallCredentials?.Identifier != deviceId));

    public override void DeleteAll()
    {
        preferences.DeleteKey(key);
        preferences.Save();
    }

    private void Write(IEnumerable<AccountDetails> accounts)
    {
        preferences.SetString(key, Json.Serialize(accounts.Select(static a => (object?)a.ToJson()).ToList()));
        preferences.Save();
    }
}
