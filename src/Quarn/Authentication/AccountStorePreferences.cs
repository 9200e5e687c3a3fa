using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Keeps the accounts as a JSON list in the preferences.</summary>
public sealed class AccountStorePreferences(PreferencesBase preferences, string appId) : AccountStoreBase
{
    public const string DefaultPreferencesKey = "quarn_accounts_v2";

    private const string DamagedSuffix = "_damaged";

    private readonly string key = $"{DefaultPreferencesKey}_{appId}";

    public override AccountDetails? GetLastUsedAccount() =>
        GetAccounts().Where(static a => a is { InstallCredentials: not null, QisToken: not null }).MaxBy(static a => a.QisToken!.IssuedAt);

    public override IReadOnlyList<AccountDetails> GetAccounts() =>
        [.. GetStored().Select(Read).OfType<AccountDetails>()];

    public override void Save(AccountDetails accountDetails)
    {
        var accounts = GetStored();
        var known = accounts.FindIndex(a => GetId(a) is { } id && id == accountDetails.InstallCredentials?.Identifier);
        if (known < 0)
        {
            accounts.Add(accountDetails.ToJson());
        }
        else
        {
            accounts[known] = accountDetails.ToJson();
        }

        Write(accounts);
    }

    public override void Delete(long deviceId) => Write(GetStored().Where(a => GetId(a) != deviceId));

    public override void DeleteAll()
    {
        preferences.DeleteKey(key);
        preferences.Save();
    }

    private static long? GetId(object? account) => Read(account)?.InstallCredentials?.Identifier;

    /// <summary>Null for an entry that this version can't read.</summary>
    private static AccountDetails? Read(object? account)
    {
        try
        {
            return AccountDetails.Parse(account as Dictionary<string, object?>);
        }
        catch (Exception exception) when (exception is ParseException or ArgumentException)
        {
            Log<AccountStorePreferences>.Warn("An account can't be read: {0}", exception.Message);
            return null;
        }
    }

    /// <summary>All entries, so that one that this version can't read outlives the next <see cref="Save"/>.</summary>
    private List<object?> GetStored()
    {
        var text = preferences.GetString(key);
        if (text.Length == 0)
        {
            return [];
        }

        try
        {
            if (Json.DeserializeWhole(text) is List<object?> stored)
            {
                return stored;
            }
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            Log<AccountStorePreferences>.Warn(exception, "The list of accounts is no JSON.");
        }

        // It may hold the only secret of a city.
        Log<AccountStorePreferences>.Error("The list of accounts can't be read. It is kept as {0}.", key + DamagedSuffix);
        preferences.SetString(key + DamagedSuffix, text);
        DeleteAll();
        return [];
    }

    private void Write(IEnumerable<object?> accounts)
    {
        preferences.SetString(key, Json.Serialize(accounts.ToList()));
        preferences.Save();
    }
}
