using System.Text.RegularExpressions;
using Quarn.Authentication;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.Track;
using Rules.Tests.Player;
using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

/// <summary>Several devices, and one set of services that they sign in to.</summary>
public sealed class AccountsTests : IDisposable
{
    private const string Address = "Ada.Town@example.com";

    private readonly Config logging = Config.Current;
    private readonly LogLines log = new();
    private readonly FileSystemInMemory disk = new();
    private readonly List<string> codes = [];
    private Spirefold.LocalServices services = null!;
    private DateTimeOffset now = PlayerTestData.Now;

    public AccountsTests()
    {
        Config.RegisterAppender("accounts", log);
        Config.Current = new Config(["|enable|Trace|.*|accounts"]);
        StartServices();
    }

    public void Dispose()
    {
        Config.UnRegisterAppender("accounts");
        Config.Current = logging;
    }

    [Fact]
    public async Task ACityIsOnTheOtherComputerToo()
    {
        var (first, second) = (new Computer(this), new Computer(this) { Address = Address.ToUpperInvariant() });
        var (city, other) = (await first.Start(), await second.Start());
        Assert.NotEqual(city, other);
        Assert.True((await first.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);
        Assert.True(first.Flow.Account!.UserAccount!.Email!.Verified);

        var taken = await second.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified);
        var conflict = taken.ErrorValue.Match(static c => c, static _ => throw new InvalidOperationException());
        Assert.Equal((city, other), (conflict.PlayerId, second.Player));
        Assert.True((await second.Flow.Login(conflict.LoginCredentials!, createGameAccountIfNotFound: false)).IsSuccessful);
        Assert.Equal(city, second.Player);

        StartServices();
        Assert.Equal((city, city), (await first.Start(), await second.Start()));
        Assert.True((await second.Flow.Logout()).IsSuccessful);
        Assert.Equal(other, await second.Start());

        var logged = log.Text;
        Assert.Contains("Service Call Url : qis/", logged);
        string[] secrets = [.. codes, .. first.Secrets, .. second.Secrets];
        AssertHides(logged);
        var files = string.Concat(disk.Directory.GetFiles(OnlineWorld.ServerFolder).Select(disk.File.ReadAllText));
        AssertHides(files);

        // A longer number may have the digits of a code by chance.
        void AssertHides(string text) => Assert.All(secrets, secret => Assert.DoesNotMatch($@"(?<!\d){Regex.Escape(secret)}(?!\d)", text));
    }

    /// <summary>It may be mistyped, and then nothing else leads back to the city.</summary>
    [Fact]
    public async Task WithoutAProvedAddressTheDeviceKeepsTheAccount()
    {
        var computer = new Computer(this) { TypesCode = static _ => null };
        var city = await computer.Start();
        Assert.True((await computer.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);
        Assert.False(computer.Flow.Account!.UserAccount!.Email!.Verified);
        await computer.Flow.Logout();
        Assert.Null(computer.Flow.Account);
        Assert.Equal(city, await computer.Start());
    }

    [Fact]
    public async Task WhoOnlyTypedAnAddressKeepsItsOwnerOutOfNothing()
    {
        var (stranger, owner) = (new Computer(this) { TypesCode = static _ => null }, new Computer(this));
        var city = await stranger.Start();
        Assert.True((await stranger.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);
        var own = await owner.Start();
        Assert.True((await owner.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);
        Assert.True(owner.Flow.Account!.UserAccount!.Email!.Verified);

        Assert.Equal(city, await stranger.Start());
        Assert.Null(stranger.Flow.Account!.UserAccount);
        var third = new Computer(this);
        await third.Start();
        Assert.True((await third.Flow.Login(AuthenticationMethod.QuarnEmailUnverified, createGameAccountIfNotFound: false)).IsSuccessful);
        Assert.Equal(own, third.Player);
    }

    [Fact]
    public async Task AnAddressChangesOnlyWithTheCode()
    {
        var computer = new Computer(this);
        await computer.Start();
        await computer.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified);
        computer.Address = "new@example.com";
        computer.TypesCode = static _ => null;
        Assert.False((await computer.Flow.UpdateEmail()).IsSuccessful);
        Assert.Equal(Address, computer.Flow.Account!.UserAccount!.Email!.Id);

        computer.TypesCode = static code => code;
        Assert.True((await computer.Flow.UpdateEmail()).IsSuccessful);
        Assert.Equal("new@example.com", computer.Flow.Account!.UserAccount!.Email!.Id);
        Assert.False((await computer.Identity.UserAccountExists(new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, Address, null))).SuccessValue);

        // What the player has typed is counted nowhere.
        Assert.NotEmpty(computer.Counted);
        Assert.DoesNotContain(computer.Counted, static step => step.ToString().Contains('@'));
    }

    [Fact]
    public async Task ACodeHasItsLimits()
    {
        var identity = new Computer(this).Identity;
        var login = new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, Address, null);
        await Request();
        var old = codes[^1];
        Assert.Null(await Try(old));
        Assert.Null(await Try(old));

        await Request();
        Assert.Equal(IdentityServiceErrorCategory.InvalidAuthCode, await Try(old == codes[^1] ? "x" : old));
        for (var wrong = 1; wrong < 5; wrong++)
        {
            Assert.Equal(IdentityServiceErrorCategory.InvalidAuthCode, await Try("x"));
        }

        Assert.Equal(IdentityServiceErrorCategory.AuthMalformed, await Try(codes[^1]));
        await Request();
        now += TimeSpan.FromMinutes(9);
        Assert.Null(await Try(codes[^1]));
        now += TimeSpan.FromMinutes(1);
        Assert.Equal(IdentityServiceErrorCategory.AuthMalformed, await Try(codes[^1]));

        for (var more = 0; more < 5; more++)
        {
            Assert.True((await Request()).IsSuccessful);
        }

        Assert.Equal(IdentityServiceErrorCategory.RequestDenied, (await Request()).ErrorValue.Category);

        Task<Result<VerificationMethod, IdentityServiceError>> Request() => identity.RequestAuthCode(login, "en_US", AuthContext.Recover);

        async Task<IdentityServiceErrorCategory?> Try(string code)
        {
            var result = await identity.Info(new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, Address, code));
            return result.IsSuccessful ? null : result.ErrorValue.Category;
        }
    }

    /// <summary>The answer to the right code comes once more for half a minute, as it may have been lost on its way.</summary>
    [Fact]
    public async Task AUsedCodeCantBeGuessed()
    {
        var owner = new Computer(this);
        await owner.Start();
        await owner.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified);
        await owner.Identity.RequestAuthCode(new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, Address, null), "en_US", AuthContext.Recover);
        Assert.True(await Recover(codes[^1]));
        Assert.True(await Recover(codes[^1]));
        Assert.False(await Recover("x"));
        Assert.False(await Recover(codes[^1]));

        async Task<bool> Recover(string code) =>
            (await owner.Identity.Recover(new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, Address, code), "en_US")).IsSuccessful;
    }

    [Fact]
    public async Task ATokenEndsWithItsTimeAndWithSigningOut()
    {
        var (computer, other) = (new Computer(this), new Computer(this));
        await computer.Start();
        await other.Start();
        var (ended, old) = (computer.Flow.Account!.QisToken!.Token!, other.Flow.Account!.QisToken!.Token!);
        await computer.Start();
        Assert.NotEqual(ended, computer.Flow.Account!.QisToken!.Token);
        Assert.Equal((404, 404), (await Use(ended), await Use(old)));
        await computer.Flow.Logout();
        Assert.Equal((403, 404), (await Use(ended), await Use(old)));
        now += TimeSpan.FromDays(1);
        Assert.Equal(403, await Use(old));
    }

    /// <summary>Nobody waits for it, so that it can come when the next session has begun.</summary>
    [Fact]
    public async Task SigningOutLateLeavesTheNextSessionAlone()
    {
        var (old, next) = (services.SignIn(new Pid(42), install: 7), services.SignIn(new Pid(42), install: 7));
        await Use(old, "qis/v2/app/7/token/end");
        Assert.Equal((403, 404), (await Use(old), await Use(next)));
    }

    /// <summary>Nobody gets an account for the asking.</summary>
    [Fact]
    public async Task SecretAndTokenMustBeTheSamePlayers()
    {
        var (one, other) = (new Computer(this), new Computer(this));
        await one.Start();
        await other.Start();
        var login = new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, Address, null);
        var (mine, theirs) = (one.Flow.Account!.InstallCredentials!, other.Flow.Account!.InstallCredentials!);
        Assert.Equal(IdentityServiceErrorCategory.InvalidInstallCredentials, (await one.Identity.Attach(theirs, login, "en_US")).ErrorValue.Category);
        var forged = new InstallCredentials(theirs.Identifier, mine.Secret);
        Assert.Equal(IdentityServiceErrorCategory.InvalidInstallCredentials, (await one.Identity.RefreshToken(forged, "")).ErrorValue.Category);
        Assert.Equal(IdentityServiceErrorCategory.NotFound, (await one.Identity.RecoverWithCredentials(forged)).ErrorValue.Category);
        Assert.Equal(IdentityServiceErrorCategory.RequestDenied, (await one.Identity.Impersonate(other.Player)).ErrorValue.Category);
    }

    /// <summary>While the player signs over and out again: the next start finds one of both cities, and no third.</summary>
    [Fact]
    public async Task APowerCutLeavesNobodyWithoutACity()
    {
        var first = new Computer(this);
        var city = await first.Start();
        await first.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified);
        var seen = new HashSet<bool>();
        for (var steps = 0; ; steps++)
        {
            now += TimeSpan.FromHours(1);
            var cut = new FailingDisk { FailsForGood = true };
            var second = new Computer(this, cut);
            var other = await second.Start();
            cut.StepsLeft = steps;
            try
            {
                await second.Flow.Login(AuthenticationMethod.QuarnEmailUnverified, createGameAccountIfNotFound: false);
                await second.Flow.Logout();
            }
            catch (IOException)
            {
            }

            var isDone = cut.StepsLeft > 0;
            cut.StepsLeft = null;
            var found = await second.Start();
            Assert.True(found == city || found == other);
            seen.Add(found == city);
            if (isDone)
            {
                break;
            }
        }

        Assert.Equal(2, seen.Count);
    }

    private async Task<int> Use(string token, string path = "storage/v1/app/7/none") =>
        (await services.Answer(new LocalRequest("GET", path, new Dictionary<string, string> { ["Authorization"] = $"token {token}" }, ""))).Status;

    private void StartServices()
    {
        var storage = new LocalStorage(new LocalStorageFiles(OnlineWorld.ServerFolder, disk)) { Clock = () => now };
        var server = new LocalGameServer(OnlineWorld.Endpoint, PlayerTestData.CreateDatabase(), storage);
        services = new Spirefold.LocalServices(server, storage) { SendCode = (_, code) => codes.Add(code) };
    }

    /// <summary>Any thread may write.</summary>
    private sealed class LogLines : IAppender
    {
        private readonly System.Collections.Concurrent.ConcurrentQueue<string> lines = [];

        public string Text => string.Join('\n', lines);

        public void WriteMessage(LogLevel level, string name, string message, Exception? e) => lines.Enqueue(message + e);
    }

    /// <summary>A device with a player who types what is asked for.</summary>
    private sealed class Computer(AccountsTests world, IFileSystem? disk = null) : AuthenticationFlowCallbacksBase
    {
        private readonly IFileSystem disk = disk ?? new FileSystemInMemory();
        private AccountStorePreferences accounts = null!;

        public string Address { get; set; } = AccountsTests.Address;

        /// <summary>From the code that was sent. Null gives up.</summary>
        public Func<string, string?> TypesCode { get; set; } = static code => code;

        public List<Taxonomy> Counted { get; } = [];

        public AuthenticationFlow Flow { get; private set; } = null!;

        public IdentityService Identity { get; private set; } = new(new DirectServiceClient(world.services, ""));

        public Pid Player => Flow.Account!.GameAccount!.PlayerId;

        public IEnumerable<string> Secrets =>
            accounts.GetAccounts().SelectMany(static a => new[] { a.InstallCredentials?.Secret, a.QisToken?.Token }).Where(static s => !string.IsNullOrEmpty(s))!;

        /// <summary>The program starts, with what is on the disk.</summary>
        public async Task<Pid> Start()
        {
            var client = new DirectServiceClient(world.services, "");
            accounts = new AccountStorePreferences(new AccountPreferences("/accounts", disk, new InMemoryPreferences()), "7");
            Identity = new IdentityService(client);
            Flow = new AuthenticationFlow(
                new AuthenticationFlowSettings.Builder(this).Build(),
                accounts,
                new SingularSsoTokenStoreWrappingMultiple(new SsoTokenStoreNoOp()),
                new AuthenticationFlowTracking((_, _, step) => Counted.Add(step)),
                Identity,
                new MessagingService(client),
                client,
                []);
            var result = await Flow.Login(frictionlessRecover: true);
            Assert.True(result.IsSuccessful, result.ToString());
            return Player;
        }

        public override async void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow)
        {
            try
            {
                if (await loginFlow.SubmitIdentifier(Address) is { IsSuccessful: false } failed)
                {
                    loginFlow.Fail(failed.ErrorInfo);
                }
            }
            catch (IOException)
            {
                loginFlow.Cancel();
            }
        }

        public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow) => OnPromptUserAccountLogin(loginFlow);

        public override async void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow)
        {
            if (TypesCode(world.codes[^1]) is not { } code || !(await authCodeFlow.SubmitCode(code)).IsSuccessful)
            {
                authCodeFlow.Cancel();
            }
        }

        public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo) =>
            Task.FromResult(SecurityMethodChoice.EmailAuth);

        public override void OnPromptCaptcha(CaptchaChallengeFlowBase flow) => flow.Cancel();
    }
}
