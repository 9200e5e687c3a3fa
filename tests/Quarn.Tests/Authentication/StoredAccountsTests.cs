/*
 * Puts damaged data into the account store and the sign-on token stores and checks that reading
 * skips it or yields nothing instead of throwing. The first two tests write raw text under the
 * preferences key that a store for "7" reads, then open that store. The last one feeds a shared
 * store through a fake aggregator held in memory.
 */
using Quarn.Authentication;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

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
        // The damaged entry comes first, so a reader that gave up at the first error would never
        // reach the good one.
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

    [Fact]
    public void TheOldestTokenOfTheSharedStoreCountsAlsoWhenTheNextOnesCantBeRead()
    {
        // Dates run from 3 January for 5 and 2 January for 6 to 1 January for 7. Token 7 stands
        // behind the unreadable entry and doesn't count, so 6 is the oldest of those before it.
        using var store = new SingularSsoTokenStoreWrappingMultiple(new SsoTokenStoreFactory(() => new Telephone(Token(5, 2), Token(6, 1), "damaged", Token(7, 0)))
            .CreateTokenStore(preferences, "7", disableSso: false));
        Assert.Equal(new Qid(6), store.Get()!.UserAccount!.Id);

        // Token 8 has the latest date, yet is returned once saved, so the earlier ones must no
        // longer count.
        store.Save(SsoTokenInfo.Parse(Token(8, 3))!);
        Assert.Equal(new Qid(8), store.Get()!.UserAccount!.Id);

        // If the aggregator can't even be created, deleting does nothing and reading gives an
        // empty list.
        using var none = new SsoTokenStoreAndroid(static () => throw new NotSupportedException());
        none.DeleteAll();
        Assert.Empty(none.Get()!);

        static string Token(long account, int day) => new SsoTokenInfo(
            new UserAccount(new Qid(account), null, null), new SsoToken("secret", new DateTime(2030, 1, 1 + day, 0, 0, 0, DateTimeKind.Utc))).ToJson().ToString();
    }

    private sealed class Telephone(params string[] tokens) : SsoTokenStoreCrossPackageAggregator
    {
        private readonly List<string> tokens = [.. tokens];

        public override IEnumerable<string> Get() => tokens;

        public override void Save(string ssoTokenInfo) => tokens.Add(ssoTokenInfo);

        /// <summary>
        /// Throws so that the test also covers a store which can't delete single accounts.
        /// </summary>
        public override void Delete(long quarnAccountId) => throw new NotSupportedException();

        public override void DeleteAll() => tokens.Clear();

        public override void Close()
        {
        }
    }
}
