using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Spirefold;

/// <summary>
/// Answers what the game asks of the identity service: accounts for installations and for persons, tokens, and codes for addresses.
/// </summary>
/// <param name="storage">Keeps the accounts.</param>
/// <param name="signIn">Makes a token that names a player for some time.</param>
/// <param name="signOut">Ends the token of a request, and those that its sender got before.</param>
/// <param name="getSender">Takes codes to their addresses. Without one there are anonymous accounts only.</param>
/// <param name="hasOnePlayer">Nobody else can reach the services.</param>
internal sealed partial class LocalIdentityEndpoint(
    LocalStorage storage, Func<Pid, TimeSpan?, long, string> signIn, Action<LocalRequest> signOut, Func<Action<string, string>?> getSender, Func<bool> hasOnePlayer)
    : ILocalEndpoint
{
    private const int MaxAddressLength = 254;

    private static readonly TimeSpan TokenLifetime = TimeSpan.FromDays(1);

    /// <summary>Longer than a client goes on sending a request whose answer was lost.</summary>
    private static readonly TimeSpan ReplayTime = TimeSpan.FromSeconds(30);

    private readonly LocalAccounts accounts = new(storage);
    private readonly LocalAuthCodes codes = new(storage.Clock);

    /// <summary>By player, until the code comes that was sent there.</summary>
    private readonly Dictionary<Pid, string> newAddresses = [];

    /// <summary>The last answers to requests that used up a code.</summary>
    private readonly Dictionary<(string Path, string Body), Replay> replays = [];

    public bool IsOpenToAll => true;

    public bool Serves(string path) => path.StartsWith("qis/", StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid sender, LocalRequest request)
    {
        // "qis/v2/app/7/account/create"
        var operation = string.Join('/', request.Path.Split('/').Skip(4));
        var now = storage.Clock();
        ForgetReplays(r => r.Until <= now);
        if (replays.TryGetValue((request.Path, request.Body), out var replay))
        {
            return replay.Answer;
        }

        if (operation == "token/end")
        {
            signOut(request);
            return Accept(null);
        }

        if (Json.DeserializeWhole(request.Body) is not Dictionary<string, object?> body)
        {
            return Refuse("qis.request.malformed");
        }

        try
        {
            var call = new Call(
                sender,
                LoginCredentials.Parse(body.GetDictionary("login")),
                InstallCredentials.Parse(body.GetDictionary("install_credentials")),
                SecurityLoginCredentials.Parse(body.GetDictionary("security_challenge_login")),
                IdentityServiceUtils.StringToAuthContext(body.GetString("context")));
            var answer = await Answer(operation, call);
            storage.Save();
            if (call.UsesUpCode)
            {
                replays[(request.Path, request.Body)] = new Replay(answer, call.Address, now + ReplayTime);
            }
            else if (call is { HasCode: true, Address: { } address })
            {
                // A guess, perhaps. The code that was used up has no tries left to count.
                ForgetReplays(r => r.Address == address);
            }

            return answer;
        }
        catch (ParseException)
        {
            return Refuse("qis.request.malformed");
        }
    }

    private void ForgetReplays(Func<Replay, bool> isOver)
    {
        foreach (var (request, _) in replays.Where(r => isOver(r.Value)).ToList())
        {
            replays.Remove(request);
        }
    }

    private Task<LocalAnswer> Answer(string operation, Call call) => operation switch
    {
        "account/create" => Create(call),
        "account/recover" => Recover(call),
        "account/attach" => Attach(call),
        "account/info" => Info(call),
        "account/recover_with_credentials" => RecoverInstall(call),
        "account/game_account/exists" => Exists(call, "game_account_exists"),
        "user_account/exists" => Exists(call, "user_account_exists"),
        "user_account/email/update" => UpdateEmail(call),
        "user_account/email/confirm_update" => ConfirmEmail(call),
        "auth_code/request" => RequestCode(call),
        "token/refresh" => Refresh(call),

        // Nobody here may take another player's place, and there was no system before this one.
        _ => Task.FromResult(Refuse("qis.request.denied")),
    };

    private async Task<LocalAnswer> Create(Call call)
    {
        if (call.Login is null)
        {
            // The one player who comes without an account has lost it, and perhaps the saved game too.
            return await Found(hasOnePlayer() && await accounts.FindLastPlayer() is { } last ? last : new Pid(LocalAccounts.NewId()));
        }

        if (call.Address is not { } address)
        {
            return Refuse("qis.userAccount.invalidEmailAddress");
        }

        if (await accounts.FindPlayer(address) is not null)
        {
            return Refuse("qis.account.exists");
        }

        if (call.HasCode && Judge(call, AuthContext.Recover, AuthContext.Create) is { } refusal)
        {
            return refusal;
        }

        var player = new Pid(LocalAccounts.NewId());
        return await Name(player, call) ?? await Found(player, proof: call.HasCode ? null : VerificationMethod.Code);
    }

    /// <summary>The person's player, on one more device.</summary>
    private async Task<LocalAnswer> Recover(Call call)
    {
        if (call.Address is not { } address)
        {
            return Refuse("qis.userAccount.invalidEmailAddress");
        }

        if (Judge(call, AuthContext.Recover) is { } refusal)
        {
            return refusal;
        }

        if (await accounts.FindPlayer(address) is not { } player)
        {
            return Refuse("qis.account.accountNotFound");
        }

        await Name(player, call);
        return await Welcome(player, LocalAccounts.NewId());
    }

    private async Task<LocalAnswer> Attach(Call call)
    {
        if (await FindOwner(call) is not { } player)
        {
            return Refuse("qis.auth.invalidAccountCredentials");
        }

        if (call.Address is not { } address)
        {
            return Refuse("qis.userAccount.invalidEmailAddress");
        }

        if (call.HasCode && Judge(call, AuthContext.Recover) is { } refusal)
        {
            return refusal;
        }

        // The code stays good: with it the player may go over to the other account.
        if (await accounts.FindPlayer(address) is { } owner && owner != player)
        {
            return call.HasCode
                ? Refuse("qis.account.extLoginAttachedToDifferentAccount", new AttachConflictDetails(owner).ToJson())
                : Refuse("qis.qua.exists");
        }

        if (await accounts.FindUser(player) is { Email.Id: { } known } && LocalAccounts.Normalize(known) != address)
        {
            return Refuse("qis.userAccount.emailAlreadyAttached");
        }

        return await Name(player, call) ?? await Update(player, call, proof: call.HasCode ? null : VerificationMethod.Code);
    }

    /// <summary>Whom an address belongs to, for those who have its code. It stays good.</summary>
    private async Task<LocalAnswer> Info(Call call)
    {
        if (call.Address is not { } address)
        {
            return Refuse("qis.userAccount.invalidEmailAddress");
        }

        if (Judge(call) is { } refusal)
        {
            return refusal;
        }

        return await accounts.FindPlayer(address) is { } player
            ? Accept(new AccountInfo(ToGameAccount(player), await accounts.FindUser(player)).ToJson())
            : Accept(new AccountInfo().ToJson());
    }

    private async Task<LocalAnswer> Exists(Call call, string member) => call is { IsEmail: true, Address: null }
        ? Refuse("qis.userAccount.invalidEmailAddress")
        : Accept(new Dictionary<string, object?> { [member] = call.Address is { } address && await accounts.FindPlayer(address) is not null });

    private Task<LocalAnswer> RequestCode(Call call) => Task.FromResult(
        call.Address is { } address
            ? Send(address, call.Context ?? AuthContext.SecurityChallenge)
                ?? Accept(new Dictionary<string, object?> { ["method"] = IdentityServiceUtils.VerificationMethodToString(VerificationMethod.Code) })
            : Refuse("qis.userAccount.invalidEmailAddress"));

    /// <summary>A new token. With a code it also proves the account's address.</summary>
    private async Task<LocalAnswer> Refresh(Call call)
    {
        if (call.Install is not { Identifier: > 0 } install)
        {
            return Refuse("qis.request.malformed");
        }

        if (await accounts.FindPlayer(install) is not { } player)
        {
            if (!await accounts.IsNewcomer(install, isShared: getSender() is not null))
            {
                return Refuse("qis.auth.invalidAccountCredentials");
            }

            player = new Pid(install.Identifier);
            await accounts.AddInstall(install, player);
        }

        if (call.Security is { Type: SecurityLoginType.QuarnEmailAuth } security && await accounts.FindUser(player) is { Email.Id: { } known })
        {
            var proof = call with { Login = new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, known, security.Secret) };
            if (LocalAccounts.Normalize(security.Identifier) != proof.Address)
            {
                return Refuse("qis.auth.codeInvalid");
            }

            if (Judge(proof, AuthContext.Create, AuthContext.Verify, AuthContext.SecurityChallenge) is { } refusal)
            {
                return refusal;
            }

            await Name(player, proof);
            call.UsesUpCode = true;
        }

        return await Update(player, call);
    }

    /// <summary>Nobody gets a person's account without the person.</summary>
    private async Task<LocalAnswer> RecoverInstall(Call call)
    {
        if (call.Install is null || await accounts.FindPlayer(call.Install) is not { } player)
        {
            return Refuse("qis.account.accountNotFound");
        }

        return await accounts.FindUser(player) is { Email: { Verified: true, Id: { } address } }
            ? Refuse("qis.auth.securityChallenge", new Dictionary<string, object?>
            {
                ["security_challenge_options"] = new SecurityChallengeInfo { EmailAuthId = new SecurityChallengeInfo.Option(address, address) }.ToJson(),
            })
            : await Welcome(player, LocalAccounts.NewId());
    }

    private async Task<LocalAnswer> UpdateEmail(Call call)
    {
        if (await FindOwner(call) is not { } player || await accounts.FindUser(player) is null)
        {
            return Refuse("qis.auth.invalidAccountCredentials");
        }

        if (call.Address is not { } address)
        {
            return Refuse("qis.userAccount.invalidEmailAddress");
        }

        if (await accounts.FindPlayer(address) is not null)
        {
            return Refuse("qis.qua.exists");
        }

        if (Send(address, AuthContext.ChangeEmail) is { } refusal)
        {
            return refusal;
        }

        newAddresses[player] = address;
        return Accept(null);
    }

    private async Task<LocalAnswer> ConfirmEmail(Call call)
    {
        if (await FindOwner(call) is not { } player)
        {
            return Refuse("qis.auth.invalidAccountCredentials");
        }

        if (call.Address is not { } address || newAddresses.GetValueOrDefault(player) != address)
        {
            return Refuse("qis.userAccount.emailUpdateRequestExpired");
        }

        if (Judge(call, AuthContext.ChangeEmail) is { } refusal)
        {
            return refusal;
        }

        if (await accounts.FindPlayer(address) is not null)
        {
            return Refuse("qis.qua.exists");
        }

        newAddresses.Remove(player);
        return await Name(player, call) ?? await Update(player, call);
    }

    /// <summary>Token and installation must speak of the same player.</summary>
    private async Task<Pid?> FindOwner(Call call) =>
        call.Install is not null && await accounts.FindPlayer(call.Install) is { } player && player == call.Sender ? player : null;

    /// <summary>Null for the right code.</summary>
    private LocalAnswer? Judge(Call call, params AuthContext[] contexts) =>
        !call.HasCode
            ? Refuse("qis.auth.codeInvalid")
            : codes.Check(call.Address!, call.Login!.Secret, contexts) switch
            {
                LocalAuthCodes.Verdict.Right => null,
                LocalAuthCodes.Verdict.Wrong => Refuse("qis.auth.codeInvalid"),

                _ when contexts.Contains(AuthContext.ChangeEmail) => Refuse("qis.userAccount.emailUpdateRequestExpired"),

                // The game then asks for a new one by itself.
                _ => Refuse("qis.auth.malformed"),
            };

    /// <summary>Null when the code is on its way.</summary>
    private LocalAnswer? Send(string address, AuthContext context)
    {
        if (getSender() is not { } send)
        {
            return Refuse("qis.userAccount.undeliverableEmailAddress");
        }

        if (codes.Create(address, context) is not { } code)
        {
            return Refuse("qis.request.denied");
        }

        send(address, code);
        return null;
    }

    /// <summary>
    /// The player belongs to the person with that address. With the right code it is proved, and the code used up; otherwise one is sent. Null
    /// when that went well.
    /// </summary>
    private async Task<LocalAnswer?> Name(Pid player, Call call)
    {
        if (!call.HasCode && Send(call.Address!, AuthContext.Create) is { } refusal)
        {
            return refusal;
        }

        var known = await accounts.FindUser(player);
        var email = new EmailState(call.Login!.Identifier, call.HasCode || known is { Email.Verified: true }, known?.Email?.MarketingOptIn ?? false);
        await accounts.SaveUser(player, new UserAccount(known?.Id ?? new Qid(LocalAccounts.NewId()), known?.Name, email));
        if (call.HasCode)
        {
            codes.UseUp(call.Address!);
            call.UsesUpCode = true;
        }

        return null;
    }

    /// <summary>A new player. Its first installation has the same id, which tells whose it is when all that is known here gets lost.</summary>
    private Task<LocalAnswer> Found(Pid player, VerificationMethod? proof = null) => Welcome(player, player.Value, proof);

    /// <summary>The player on a device that is new to it.</summary>
    private async Task<LocalAnswer> Welcome(Pid player, long installId, VerificationMethod? proof = null)
    {
        var install = new InstallCredentials(installId, Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
        await accounts.AddInstall(install, player);
        return Accept(new AccountCreated(install, ToGameAccount(player), await MakeToken(player, installId), await accounts.FindUser(player)).ToJson(), proof);
    }

    private async Task<LocalAnswer> Update(Pid player, Call call, VerificationMethod? proof = null) =>
        Accept(new AccountUpdated(ToGameAccount(player), await MakeToken(player, call.Install!.Identifier), await accounts.FindUser(player)).ToJson(), proof);

    private async Task<QisToken> MakeToken(Pid player, long installId)
    {
        if (hasOnePlayer())
        {
            await accounts.NoteLastPlayer(player);
        }

        var now = TimeUtil.CurrentDateTime();
        return new QisToken(signIn(player, TokenLifetime, installId), now, now + TokenLifetime);
    }

    private static GameAccount ToGameAccount(Pid player) => new(active: true, (int)GameEnvironment.Current.QuarnAppId, logins: null, player);

    private static LocalAnswer Accept(JsonFragment account, VerificationMethod? proof)
    {
        if (proof is not { } method)
        {
            return Accept(account);
        }

        var data = (Dictionary<string, object?>)Json.Deserialize(account.ToString())!;
        data["verification_method"] = IdentityServiceUtils.VerificationMethodToString(method);
        return Accept(data);
    }

    private static LocalAnswer Accept(object? data) => new(200, Json.Serialize(new Dictionary<string, object?>
    {
        ["success"] = true,
        ["http_code"] = 200,
        ["status_code"] = 0,
        ["data"] = data,
    }));

    private static LocalAnswer Refuse(string category, object? detail = null) => new(400, Json.Serialize(new Dictionary<string, object?>
    {
        ["success"] = false,
        ["http_code"] = 400,
        ["error_data"] = new Dictionary<string, object?> { ["code"] = 400, ["category"] = category, ["message"] = "", ["detail"] = detail },
    }));

    private sealed record Replay(LocalAnswer Answer, string? Address, DateTimeOffset Until);

    /// <param name="Sender">Whom the token names.</param>
    /// <param name="Login">With an address and, where it is proved, the code.</param>
    /// <param name="Install">The device.</param>
    /// <param name="Security">Answers a challenge, or proves the account's address.</param>
    /// <param name="Context">What a code is for.</param>
    private sealed record Call(Pid Sender, LoginCredentials? Login, InstallCredentials? Install, SecurityLoginCredentials? Security, AuthContext? Context)
    {
        public bool HasCode => Login?.Type == AuthenticationMethod.QuarnEmailAuthCode;

        public bool IsEmail => HasCode || Login?.Type == AuthenticationMethod.QuarnEmailUnverified;

        /// <summary>Null for what is none that mail could reach.</summary>
        public string? Address => IsEmail && Login!.Identifier is { Length: <= MaxAddressLength } text && AddressForm().IsMatch(text)
            ? LocalAccounts.Normalize(text)
            : null;

        /// <summary>The same request must find the same answer, though its code is good for nothing more.</summary>
        public bool UsesUpCode { get; set; }
    }

    [GeneratedRegex("""^[^@\s"<>,;]+@[^@\s"<>,;.]+(\.[^@\s"<>,;.]+)+$""", RegexOptions.CultureInvariant)]
    private static partial Regex AddressForm();
}
