using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Asks the identity service over HTTP.</summary>
public sealed class IdentityService : IdentityServiceBase
{
    private readonly ServiceClientBase serviceClient = null!;

    public IdentityService(ServiceClientBase serviceClient)
    {
        if (Preconditions.NotNull(serviceClient, "serviceClient"))
        {
            this.serviceClient = serviceClient;
        }
    }

    private string AppId => serviceClient.Settings.QuarnAppId ?? "";

    private string Root => $"qis/v2/app/{AppId}";

    public override Task<Result<AccountCreated, IdentityServiceError>> Create(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Enter(default, "create", loginCredentials, locale, marketingOptIn, advertisementIdentifiers, securityLoginCredentials, customAttributes);

    public override Task<Result<AccountCreated, IdentityServiceError>> Recover(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Enter(Need(loginCredentials), "recover", loginCredentials, locale, marketingOptIn, advertisementIdentifiers, securityLoginCredentials, customAttributes);

    public override Task<Result<AccountUpdated, IdentityServiceError>> Attach(
        InstallCredentials? installCredentials,
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Send<AccountUpdated>(
            NeedSession(installCredentials, loginCredentials),
            WebMethod.Put,
            $"{Root}/account/attach",
            Body(
                ("login", loginCredentials?.ToJson()),
                ("security_challenge_login", securityLoginCredentials?.ToJson()),
                ("locale", locale),
                ("marketing_opt_in", marketingOptIn),
                ("install_credentials", installCredentials?.ToJson()),
                ("custom_attributes", ToMap(customAttributes))));

    public override Task<Result<AccountUpdated, IdentityServiceError>> RefreshToken(
        InstallCredentials? credentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        SendOpenly<AccountUpdated>(
            Need(credentials, tokenValue),
            WebMethod.Post,
            $"{Root}/token/refresh",
            Body(
                ("install_credentials", credentials?.ToJson()),
                ("security_challenge_login", securityLoginCredentials?.ToJson()),
                ("sso_token", ssoTokenValue),
                ("token", tokenValue),
                ("custom_attributes", ToMap(customAttributes))));

    public override async Task EndToken() => (await Request(WebMethod.Post, $"{Root}/token/end", Body())).DropErrors();

    public override Task<Result<AccountImpersonated, IdentityServiceError>> Impersonate(Pid playerId) => Parse(
        default,
        () => Request(WebMethod.Post, "qis/v1/token/impersonate", Body(("app_id", AppId), ("qid", playerId.ToString()))),
        ReadImpersonated);

    public override Task<Result<VerificationMethod, IdentityServiceError>> RequestAuthCode(
        LoginCredentials? loginCredentials, string? locale, AuthContext? authContext, string? ssoTokenValue = null) => Parse(
        Need(loginCredentials),
        () => RequestOpenly(
            WebMethod.Post,
            $"qis/v3/app/{AppId}/auth_code/request",
            Body(
                ("login", loginCredentials?.ToJson()),
                ("locale", locale),
                ("context", authContext is { } context ? IdentityServiceUtils.AuthContextToString(context) : null),
                ("sso_token", ssoTokenValue))),
        static reader => ReadMember(
            reader,
            "method",
            "RequestAuthCode response",
            IdentityServiceUtils.DefaultVerificationMethod,
            static r => IdentityServiceUtils.StringToVerificationMethod(r.ReadString()?.ToString())));

    public override Task<Result<AccountInfo, IdentityServiceError>> Info(
        LoginCredentials? loginCredentials, IReadOnlyDictionary<string, string>? customAttributes = null) =>
        SendOpenly<AccountInfo>(
            Need(loginCredentials),
            WebMethod.Put,
            $"{Root}/account/info",
            Body(("login", loginCredentials?.ToJson()), ("custom_attributes", ToMap(customAttributes))));

    public override Task<Result<bool, IdentityServiceError>> UserAccountExists(LoginCredentials? loginCredentials) => Parse(
        Need(loginCredentials),
        () => RequestOpenly(WebMethod.Put, $"{Root}/user_account/exists", Body(("login", loginCredentials?.ToJson()))),
        static reader => ReadMember(reader, "user_account_exists", "UserAccountExists", false, static r => r.ReadBool() ?? false));

    public override Task<Result<bool, IdentityServiceError>> GameAccountExists(LoginCredentials? loginCredentials) => Parse(
        Need(loginCredentials),
        () => RequestOpenly(WebMethod.Put, $"{Root}/account/game_account/exists", Body(("login", loginCredentials?.ToJson()))),
        static reader => ReadMember(reader, "game_account_exists", "GameAccountExists response", false, static r => r.ReadBool() ?? false));

    public override Task<Result<IReadOnlyDictionary<LoginCredentials, GameAccount?>, IdentityServiceError>> GameAccountsFromLoginCredentials(
        IReadOnlySet<LoginCredentials>? loginCredentials)
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient);
        checks.NotNull(loginCredentials);
        checks.True(loginCredentials?.Count > 0);
        List<LoginCredentials> logins = [.. loginCredentials ?? new HashSet<LoginCredentials>()];
        var names = logins.Select(static login => new Dictionary<string, object?>
        {
            ["type"] = IdentityServiceUtils.ToServiceString(login.Type),
            ["id"] = login.Identifier,
        });
        return Parse(checks, () => Request(WebMethod.Post, $"{Root}/accounts", Body(("logins", names))), reader => ReadAccounts(reader, logins));
    }

    public override Task<Result<IdentityServiceError>> UpdateEmail(LoginCredentials? loginCredentials, InstallCredentials? installCredentials)
    {
        var checks = NeedSession(installCredentials, loginCredentials);
        return checks.IsSuccessful
            ? Request(
                WebMethod.Put,
                $"{Root}/user_account/email/update",
                Body(("login", loginCredentials?.ToJson()), ("install_credentials", installCredentials?.ToJson()))).ParseIdentityServiceResponse()
            : Task.FromResult(Result<IdentityServiceError>.Error(Refuse(checks)));
    }

    public override Task<Result<AccountUpdated, IdentityServiceError>> ConfirmUpdateEmail(
        LoginCredentials? loginCredentials, InstallCredentials? installCredentials, IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Send<AccountUpdated>(
            NeedSession(installCredentials, loginCredentials),
            WebMethod.Post,
            $"{Root}/user_account/email/confirm_update",
            Body(
                ("login", loginCredentials?.ToJson()),
                ("install_credentials", installCredentials?.ToJson()),
                ("custom_attributes", ToMap(customAttributes))));

    public override Task<Result<AccountCreated, IdentityServiceError>> Migrate(
        LoginCredentials? loginCredentials,
        string? locale,
        IReadOnlyList<LoginCredentials>? externalLogins,
        bool partialFacebookMigrationEnabled,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Send<AccountCreated>(
            Need(loginCredentials),
            WebMethod.Post,
            $"{Root}/migrate",
            Body(
                ("auth_login", loginCredentials?.ToJson()),
                ("locale", locale),
                ("external_logins", externalLogins?.Select(static login => new Dictionary<string, object?>
                {
                    ["type"] = IdentityServiceUtils.ToServiceString(login.Type),
                    ["secret"] = login.Secret,
                })),
                ("partial_facebook_migration_enabled", partialFacebookMigrationEnabled),
                ("security_challenge_login", securityLoginCredentials?.ToJson()),
                ("custom_attributes", ToMap(customAttributes))));

    public override Task<Result<Tarn9Account, IdentityServiceError>> RollbackQISToTarn9(string? qisToken, string? password)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(qisToken);
        var body = Json.Serialize(new Dictionary<string, object?> { ["token"] = qisToken, ["password"] = password });
        return Send<Tarn9Account>(checks, WebMethod.Post, $"{Root}/rollback", body);
    }

    public override Task<Result<AccountCreated, IdentityServiceError>> RecoverAndMigrate(
        LoginCredentials? loginCredentials,
        string? locale,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null) =>
        Send<AccountCreated>(
            Need(loginCredentials),
            WebMethod.Post,
            $"{Root}/recoverAndMigrate",
            Body(
                ("login", loginCredentials?.ToJson()),
                ("locale", locale),
                ("security_challenge_login", securityLoginCredentials?.ToJson()),
                ("custom_attributes", ToMap(customAttributes))));

    public override Task<Result<AccountCreated, IdentityServiceError>> RecoverWithCredentials(
        InstallCredentials? installCredentials, IReadOnlyDictionary<string, string>? customAttributes = null) =>
        SendOpenly<AccountCreated>(
            default,
            WebMethod.Post,
            $"{Root}/account/recover_with_credentials",
            Body(("install_credentials", installCredentials?.ToJson()), ("custom_attributes", ToMap(customAttributes))));

    /// <summary>Members without a value are left out.</summary>
    private static string Body(params ReadOnlySpan<(string Key, object? Value)> members)
    {
        var body = new Dictionary<string, object?>();
        foreach (var (key, value) in members)
        {
            if (value is not null)
            {
                body[key] = value;
            }
        }

        return Json.Serialize(body);
    }

    private static Dictionary<string, string>? ToMap(IReadOnlyDictionary<string, string>? attributes) => attributes is null ? null : new(attributes);

    private static IEnumerable<Dictionary<string, object?>>? ToList(IReadOnlyDictionary<AdvertisementIdentitifer, string>? identifiers) =>
        identifiers?.Select(static id => new Dictionary<string, object?> { ["type"] = IdentityServiceUtils.ToServiceString(id.Key), ["id"] = id.Value });

    private static MultiPreconditions Need(params ReadOnlySpan<object?> arguments)
    {
        var checks = new MultiPreconditions();
        foreach (var argument in arguments)
        {
            checks.NotNull(argument);
        }

        return checks;
    }

    private static IdentityServiceError Refuse(MultiPreconditions checks) =>
        new(1, IdentityServiceErrorCategory.PreconditionFailure, checks.ErrorMessage);

    /// <summary>The one member that counts, of data that may hold others.</summary>
    private static T ReadMember<T>(JsonReader? reader, string name, string parsed, T missing, Func<JsonReader, T> read)
    {
        ArgumentNullException.ThrowIfNull(reader);
        var value = missing;
        if (reader.Peek() != JsonToken.ObjectBegin)
        {
            return value;
        }

        reader.ReadObjectStart();
        while (reader.ReadKey() is { } key)
        {
            if (key == name)
            {
                value = read(reader);
            }
            else
            {
                IdentityJson.Skip(key.ToString(), reader, parsed);
            }
        }

        return value;
    }

    /// <summary>The answer is in the request's order.</summary>
    private static IReadOnlyDictionary<LoginCredentials, GameAccount?> ReadAccounts(JsonReader? reader, List<LoginCredentials> logins)
    {
        ArgumentNullException.ThrowIfNull(reader);
        var accounts = reader.Peek() == JsonToken.ArrayBegin ? JsonReaderUtils.ParseList(reader, GameAccount.Parse)! : [];
        return accounts.Select((account, i) => (Login: logins[i], account)).ToDictionary(static a => a.Login, static a => a.account);
    }

    private static AccountImpersonated ReadImpersonated(JsonReader? reader)
    {
        ArgumentNullException.ThrowIfNull(reader);
        var data = reader.ReadDictionary() ?? [];
        var account = data.GetDictionary("account") ?? new Dictionary<string, object?>();
        var token = data.GetDictionary("token") ?? new Dictionary<string, object?>();
        var expires = TimeUtil.TimestampToDateTime(token.GetLong("expires_at"));
        return new AccountImpersonated(
            new GameAccount(active: true, account.GetInt("app_id"), logins: null, new Pid(account.GetString("id") ?? "0")),
            new QisToken(token.GetString("token") ?? "", expires.AddHours(-2), expires));
    }

    private MultiPreconditions NeedSession(InstallCredentials? installCredentials, LoginCredentials? loginCredentials)
    {
        var checks = new MultiPreconditions();
        checks.HasUserAuth(serviceClient);
        checks.NotNull(installCredentials);
        checks.NotNull(loginCredentials);
        return checks;
    }

    private Task<Result<AccountCreated, IdentityServiceError>> Enter(
        MultiPreconditions checks,
        string way,
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers,
        SecurityLoginCredentials? securityLoginCredentials,
        IReadOnlyDictionary<string, string>? customAttributes) =>
        SendOpenly<AccountCreated>(
            checks,
            WebMethod.Post,
            $"{Root}/account/{way}",
            Body(
                ("login", loginCredentials?.ToJson()),
                ("security_challenge_login", securityLoginCredentials?.ToJson()),
                ("locale", locale),
                ("marketing_opt_in", marketingOptIn),
                ("adv_metadata", ToList(advertisementIdentifiers)),
                ("custom_attributes", ToMap(customAttributes))));

    private Task<Result<T, IdentityServiceError>> Send<T>(MultiPreconditions checks, WebMethod method, string path, string body)
        where T : IdentityRecord<T>, new() => Parse(checks, () => Request(method, path, body), static reader => IdentityRecord<T>.Parse(reader)!);

    /// <summary>Without the session.</summary>
    private Task<Result<T, IdentityServiceError>> SendOpenly<T>(MultiPreconditions checks, WebMethod method, string path, string body)
        where T : IdentityRecord<T>, new() => Parse(checks, () => RequestOpenly(method, path, body), static reader => IdentityRecord<T>.Parse(reader)!);

    private Task<Result<T, IdentityServiceError>> Parse<T>(
        MultiPreconditions checks, Func<Task<ServiceClientResult<string>>> request, Func<JsonReader?, T> parseData) => checks.IsSuccessful
        ? request().ParseIdentityServiceResponse(parseData)
        : Task.FromResult(Result<T, IdentityServiceError>.Error(Refuse(checks)));

    private Task<ServiceClientResult<string>> Request(WebMethod method, string path, string body)
    {
        LogCall(method, path, body);
        return serviceClient.RequestString(path, method, body).CallbackDisposeRequestOnSuccess();
    }

    private Task<ServiceClientResult<string>> RequestOpenly(WebMethod method, string path, string body)
    {
        LogCall(method, path, body);
        return serviceClient.SimpleRequestString(path, method, body).CallbackDisposeRequestOnSuccess();
    }

    private void LogCall(WebMethod method, string path, string body) =>
        Log<IdentityService>.Trace("Service Call Url : {0}, Method : {1}, Payload : {2}", path, method, JsonSecrets.Mask(body));
}
