using Quarn.Authentication;
using Quarn.Core.Util;

namespace Quarn.Tests.Authentication;

/// <summary>What lies on the device may be damaged. Nobody is kept from signing in or out by it.</summary>
public sealed class StoredAccountsTests
{
    private readonly InMemoryPreferences preferences = new();

    [Theory]
    [InlineData("""{"install_credentials":5}""")]
    [InlineData("""{"install_credentials":{"id":{}}}""")]
    [InlineData("""{"qis_token":{"token":"t","issued_at":"999999999999999999"}}""")]
    [InlineData("""{"game_account":{"logins":[{"sn_id":1,"qid":"5"},{"sn_id":1,"qid":"6"}]}}""")]
    public void AnAccountThatCantBeReadHidesNoOther(string damaged)
    {
        const string Good = """{"install_credentials":{"id":"5","secret":"s"},"qis_token":{"token":"t","issued_at":"100","expires_at":"200"}}""";
        preferences.SetString(AccountStorePreferences.DefaultPreferencesKey + "_7", $"[{damaged},{Good}]");
        Assert.Equal(5, new AccountStorePreferences(preferences, "7").GetLastUsedAccount()?.InstallCredentials?.Identifier);
    }

    [Theory]
    [InlineData("[{")]
    [InlineData("no JSON")]
    [InlineData("""[{"sso_token":5}]""")]
    public void SignOnTokensThatCantBeReadAreNone(string damaged)
    {
        preferences.SetString(SsoTokenStorePreferences.DefaultPreferencesKey + "_7", damaged);
        using var store = new SsoTokenStorePreferences(preferences, "7");
        Assert.Empty(store.Get()!);
    }
}
