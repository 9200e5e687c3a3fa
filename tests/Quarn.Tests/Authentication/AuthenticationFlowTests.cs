/*
 * Drives an AuthenticationFlow through sign-in, attaching, migration and step counting against
 * scripted service answers, and checks what is left in the account store, the session and the
 * social network. The test class is itself the flow's callback object: when the flow needs an
 * address, a code or a captcha, it calls the overrides below, which act on fields that a test may
 * have set beforehand. Tests that need an account call SignIn first, then put answers under the
 * request they belong to, call the flow and compare the result. Answers in one list serve
 * successive requests, so their order is part of the test.
 */
using Quarn.Authentication;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.Track;
using Quarn.Tests.Services;

namespace Quarn.Tests.Authentication;

/// <summary>What becomes of the identity service's refusals.</summary>
public sealed class AuthenticationFlowTests : AuthenticationFlowCallbacksBase
{
    /// <summary>
    /// Player 5 is what the assertions look for. The quoted "5" stands both as install id and as
    /// player id, so a text replacement of it yields a consistent second account.
    /// </summary>
    private const string Account =
        """{"install_credentials":{"id":"5","secret":"s"},"game_account":{"player_id":"5","active":true},"qis_token":{"token":"t","issued_at":"100","expires_at":"200"}}""";

    private readonly ScriptedService service = new();
    /// <summary>
    /// The flow writes to this same store, so tests can read from it what would be found at the
    /// next start.
    /// </summary>
    private readonly AccountStorePreferences accounts = new(new InMemoryPreferences(), "7");
    private readonly Network network = new();
    private readonly AuthenticationFlowTracking tracking;
    private readonly List<(string Counter, long Value, Taxonomy Step)> counts = [];
    private readonly AuthenticationFlow flow;
    private readonly List<Uri?> captchas = [];
    private SecurityMethodChoice choice = SecurityMethodChoice.EmailAuth;
    /// <summary>
    /// Cancels unless a test replaces it, so that an unexpected prompt ends instead of leaving the
    /// flow waiting.
    /// </summary>
    private Action<QuarnAccountLoginFlowBase> typeAddress = static prompt => prompt.Cancel();

    /// <summary>
    /// xUnit creates a new instance for each test, so answers, stored accounts and the counted
    /// steps start empty every time. The Facebook channel wraps the same network object that the
    /// tests inspect.
    /// </summary>
    public AuthenticationFlowTests()
    {
        var facebook = new FacebookWrapper(network);
        tracking = new AuthenticationFlowTracking((counter, value, step) => counts.Add((counter, value, step)));
        flow = new AuthenticationFlow(
            new AuthenticationFlowSettings.Builder(this).Build(),
            accounts,
            new SingularSsoTokenStoreWrappingMultiple(new SsoTokenStoreNoOp()),
            tracking,
            new IdentityService(service),
            new MessagingService(service),
            service,
            [new LoginChannelFacebook(facebook, new LoginChannelFacebookSettings("1", null, facebook))]);
    }

    /// <summary>
    /// The last column is whether the account outlives the refusal. Store, flow and service session
    /// have to agree on it: after accountNotFound all three are empty, while after a denied
    /// request, a server error or no answer at all they keep the account, and a later try can still
    /// succeed.
    /// </summary>
    [Theory]
    [InlineData("qis.account.accountNotFound", LoginError.AccountNotFound, false)]
    [InlineData("qis.auth.invalidAccountCredentials", LoginError.InvalidInstallCredentials, false)]
    [InlineData("qis.request.denied", LoginError.RequestDenied, true)]
    [InlineData("qis.server.internalError", LoginError.Unknown, true)]
    [InlineData(null, LoginError.NoConnection, true)]
    public async Task OnlyAnAccountThatTheServiceRefusesForGoodIsForgotten(string? category, LoginError error, bool isKept)
    {
        await SignIn();
        service.Answers["token/refresh"] = [Refusal(category)];
        Assert.Equal(error, (await flow.Login(frictionlessRecover: true)).ErrorValue.LoginError);
        Assert.Equal((isKept, isKept), (accounts.GetLastUsedAccount() is not null, flow.Account is not null));
        Assert.Equal(isKept, service.Session is not null);
    }

    /// <summary>
    /// A null error means that the login succeeds after the challenge. Captcha pages are accepted
    /// here with an https address only; the file address and the bare path end in Unknown without a
    /// prompt, and a challenge that offers no method ends in NoLoginAvailable.
    /// </summary>
    [Theory]
    [InlineData("""{"email_authcode":{"id":"a@b.c"}}""", SecurityMethodChoice.EmailAuth, null)]
    [InlineData("""{"captcha":{"id":"c","label":"https://example.com/"}}""", SecurityMethodChoice.Captcha, null)]
    [InlineData("""{"captcha":{"id":"c","label":"file:///etc/passwd"}}""", SecurityMethodChoice.Captcha, LoginError.Unknown)]
    [InlineData("""{"captcha":{"id":"c","label":"/x"}}""", SecurityMethodChoice.Captcha, LoginError.Unknown)]
    [InlineData("{}", SecurityMethodChoice.EmailAuth, LoginError.NoLoginAvailable)]
    public async Task AnAnsweredChallengeRepeatsTheRequest(string options, SecurityMethodChoice method, LoginError? error)
    {
        await SignIn();
        choice = method;
        // The second answer is used only if the flow repeats the refused request once the
        // challenge is solved.
        service.Answers["token/refresh"] = [Refusal("qis.auth.securityChallenge", $$"""{"security_challenge_options":{{options}}}"""), Success(Account)];
        service.Answers["auth_code/request"] = [Success("""{"method":"code"}""")];
        // One refusal and one success, matching the wrong and the right code that OnPromptAuthCode
        // submits.
        service.Answers["account/info"] = [Refusal("qis.auth.codeInvalid"), Success("{}")];
        var result = await flow.Login(frictionlessRecover: true);
        Assert.Equal(error, result.IsSuccessful ? null : result.ErrorValue.LoginError);
        // After a success the last body sent is the repeated request, which must carry the
        // solution. After an error no request with it may have gone out last.
        Assert.Equal(error is null, service.Bodies[^1].Contains("\"secret\":\"right\""));
        // This also passes on an empty list, which is the case wherever no captcha was shown.
        Assert.All(captchas, static page => Assert.Equal("https", page!.Scheme));
    }

    /// <summary>
    /// With a null error the attach is expected to end in a conflict naming player 42, taken from
    /// the refusal's detail. The network login is kept for that conflict and for an invalid token,
    /// and is logged out for the other two refusals.
    /// </summary>
    [Theory]
    [InlineData("qis.account.extLoginAttachedToDifferentAccount", null, true)]
    [InlineData("qis.auth.invalidExtToken", LoginError.InvalidExtToken, true)]
    [InlineData("qis.auth.invalidCaptcha", LoginError.CaptchaVerificationFailed, false)]
    [InlineData("qis.userAccount.facebookAlreadyAttached", LoginError.AuthMethodAlreadyAttached, false)]
    public async Task AnotherNetworkStaysSignedInOnlyIfItIsOfUse(string category, LoginError? error, bool staysIn)
    {
        await SignIn();
        service.Answers["account/attach"] = [Refusal(category, """{"game_account_id":"42"}""")];
        var result = await flow.Attach(AuthenticationMethod.Facebook);
        // Folds both outcomes into one pair: a conflict gives (null, 42), an error gives (its
        // code, 0).
        Assert.Equal((error, error is null ? 42 : 0), result.ErrorValue.Match(
            static conflict => ((LoginError?)null, conflict.PlayerId!.Value.Value),
            static info => (info.LoginError, 0)));
        Assert.Equal(staysIn, network.IsLoggedIn);
        // A failed attach leaves the signed-in account as it was.
        Assert.Equal(5, flow.Account!.GameAccount!.PlayerId.Value);
    }

    [Fact]
    public async Task AnAddressIsAnsweredEvenWhenItsAccountHasEndedMeanwhile()
    {
        await SignIn();
        service.Answers["user_account/exists"] = [Success("{}")];
        service.Answers["token/refresh"] = [Refusal("qis.account.accountNotFound")];
        Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>>? answer = null;
        // An async lambda behind an Action can't be awaited by the flow. The task is therefore
        // stored before it is awaited, so that the test can examine it after Attach has returned.
        typeAddress = async prompt =>
        {
            // This login is refused with accountNotFound, so the flow drops its account while the
            // prompt is still open. The address submitted next must then get Preconditions as its
            // answer rather than wait forever or throw.
            await flow.Login(flow.Account!);
            answer = prompt.SubmitIdentifier("a@b.c");
            await answer;
            prompt.Cancel();
        };
        await flow.Attach(AuthenticationMethod.QuarnEmailUnverified);
        Assert.Equal(LoginError.Preconditions, (await answer!).ErrorValue.Match(static _ => LoginError.Unknown, static info => info.LoginError));
    }

    [Fact]
    public async Task AnAccountMovesHereAfterTheChallenge()
    {
        using var migration = new MigrationFlow(new AuthenticationFlowSettings(), new IdentityService(service), flow, flow);
        var old = new LoginCredentials(AuthenticationMethod.LegacyAnon, "1", "old");
        // The first Migrate uses up two answers, the challenge and the account; the second one
        // gets the conflict. Its detail is a JSON string where an object is expected, and the
        // conflict must be reported all the same.
        service.Answers["/migrate"] =
        [
            Refusal("qis.auth.securityChallenge", """{"security_challenge_options":{"email_authcode":{"id":"a@b.c"}}}"""),
            Success(Account),
            Refusal("qis.account.extLoginAttachedToDifferentAccount", "\"broken\""),
        ];
        service.Answers["auth_code/request"] = [Success("{}")];
        service.Answers["account/info"] = [Refusal("qis.auth.codeInvalid"), Success("{}")];
        Assert.True((await migration.Migrate(old, [old], partialFacebookMigrationEnabled: false)).IsSuccessful);
        // The migrated account has to arrive in the flow and in the service session alike.
        Assert.Equal((5, 5), (flow.Account!.GameAccount!.PlayerId.Value, service.Session!.PlayerId.Value));
        var conflict = await migration.Migrate(old, null, partialFacebookMigrationEnabled: false);
        Assert.Equal("Migrate to QIS failed due to Attach conflict", conflict.ErrorInfo!.Message);
    }

    /// <summary>Tokens know whole seconds, and a clock may have been set back.</summary>
    [Fact]
    public async Task TheAccountThatWasUsedLastIsTheNextStarts()
    {
        await SignIn();
        // The second account gets player id 6 and a token issued at 50, before the first one's
        // 100. Picking the last used account by issue time would return 5, so the order of use has
        // to decide.
        service.Answers["account/recover"] = [Success(Account.Replace("\"5\"", "\"6\"").Replace("\"100\"", "\"50\""))];
        await flow.Login(new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, "a@b.c", "right"), createGameAccountIfNotFound: false);
        Assert.Equal(6, accounts.GetLastUsedAccount()!.GameAccount!.PlayerId.Value);
    }

    [Fact]
    public void StepsAreCountedUnderTheirNames()
    {
        // The second value of each count is a running number that goes on from 1 to 5, also where
        // the counter name changes to qis_update.
        tracking.FlowStep(AuthenticationMethod.Facebook, TrackFlowState.Connect, TrackPromptAction.Success);
        tracking.CaptchaChallengePrompt(TrackPromptAction.Cancel, CaptchaChallengeFlowError.Cancel);
        tracking.AuthenticationPrompt(TrackAuthenticationPromptSource.TitleScreen, null);
        // A state without a name is counted as unknown_state instead of failing.
        tracking.FlowStep(TrackQisAccount.GameAccount, (TrackFlowState)12, TrackPromptAction.Submit, "why");
        tracking.EmailEditAction(TrackPromptAction.Resend);
        Assert.Equal(
            [
                ("qis_auth", 1, new Taxonomy("facebook_auth", "connect", "success", null, "5")),
                ("qis_auth", 2, new Taxonomy("captcha", null, "cancel", "-3", "-3")),
                ("qis_auth", 3, new Taxonomy("signup", "guest_login", "submit", "title_screen", "2")),
                ("qis_auth", 4, new Taxonomy("game_account", "unknown_state", "submit", "why", "-8")),
                ("qis_update", 5, new Taxonomy("email_edit", "update", "resend", null, "2")),
            ],
            counts);
    }

    public override void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow) => typeAddress(loginFlow);

    public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow) => loginFlow.Cancel();

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo) =>
        Task.FromResult(choice);

    /// <summary>
    /// Being void, this can't be awaited by the flow, which goes on only when the right code is
    /// accepted. The wrong code first shows that a refusal leaves the prompt usable.
    /// </summary>
    public override async void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow)
    {
        Assert.Equal(AuthSecretError.Invalid, (await authCodeFlow.SubmitCode("wrong")).ErrorValue);
        Assert.True((await authCodeFlow.SubmitCode("right")).IsSuccessful);
    }

    /// <summary>
    /// Notes the address before completing, and answers with the same "right" as the code prompt,
    /// so one assertion on the request body fits both methods.
    /// </summary>
    public override void OnPromptCaptcha(CaptchaChallengeFlowBase flow)
    {
        captchas.Add(flow.CaptchaUrl);
        flow.CompleteChallenge("right");
    }

    /// <summary>
    /// The data is inserted as raw JSON, so callers must pass a valid value, not plain text.
    /// </summary>
    private static string Success(string data) => $$"""{"http_code":200,"data":{{data}}}""";

    /// <summary>
    /// A null category gives no answer at all, which the flow reports as NoConnection. The detail
    /// is raw JSON too, so a string needs its own quotes. Three dollar signs are needed because two
    /// literal braces follow the last hole.
    /// </summary>
    private static string? Refusal(string? category, string detail = "null") =>
        category is null ? null : $$$"""{"http_code":400,"error_data":{"code":400,"category":"{{{category}}}","message":"m","detail":{{{detail}}}}}""";

    /// <summary>
    /// With an empty store the login ends in account/create, which leaves player 5 signed in and
    /// stored. It checks its own success, so a broken setup isn't mistaken for the refusal under
    /// test.
    /// </summary>
    private async Task SignIn()
    {
        service.Answers["account/create"] = [Success(Account)];
        Assert.True((await flow.Login(frictionlessRecover: true)).IsSuccessful);
    }

    /// <summary>
    /// Answers within the call itself and grants every login, so a test never waits for it. Being
    /// logged in depends on the token alone, which LogOut clears.
    /// </summary>
    private sealed class Network : ISocialNetwork
    {
        public bool IsInitialized { get; private set; }

        public bool IsLoggedIn => CurrentAccessToken is not null;

        public FacebookAccessToken? CurrentAccessToken { get; private set; }

        public void Init(string? appId, SocialNetworkOptions options, Action onInitComplete)
        {
            // Set before the callback, which may already ask for it.
            IsInitialized = true;
            onInitComplete();
        }

        public void LogInWithReadPermissions(IEnumerable<string> permissions, Action<FacebookLoginResult> onResult)
        {
            CurrentAccessToken = new FacebookAccessToken("token", DateTime.MaxValue, permissions, "9");
            onResult(new FacebookLoginResult(CurrentAccessToken));
        }

        public void LogOut() => CurrentAccessToken = null;
    }
}
