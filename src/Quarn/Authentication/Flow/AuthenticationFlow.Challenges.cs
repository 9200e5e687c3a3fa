/*
 * Handles the moments when the player must prove something: a security challenge raised by the
 * service, or a code sent to an email address. ResolveSecurityChallenge lets the game choose a
 * method, runs the code or captcha steps for it and returns SecurityLoginCredentials, which the
 * caller sends along when it repeats its refused request. The code prompts share PromptCode, which
 * hands a flow object to the game and waits for its completion task; they differ in what a
 * submitted code does and in how another one is sent. A prompt that ends in null becomes an error
 * in the method that asked.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using Category = IdentityServiceErrorCategory;
using ChallengeResult = Result<SecurityLoginCredentials, LoginErrorInfo>;
using CodeResult = Result<LoginCredentials, AuthSecretError>;

public sealed partial class AuthenticationFlow
{
    /// <summary>
    /// Read by ResolveByCode when the service won't send a code. A row ties the service's category
    /// to the LoginError that the game gets. Unknown becomes SecuringCanceledLogin, the same error
    /// as when the player gives up the code prompt.
    /// </summary>
    private static readonly Refusals ChallengeCodeRefusals = new()
    {
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Resolve security challenge failed at requesting AuthCode - invalid email address." },
        {
            Category.UndeliverableEmailAddress, LoginError.UndeliverableEmailAddress,
            "Resolve security challenge failed at requesting AuthCode - undeliverable email address."
        },
        { Category.RequestDenied, LoginError.RequestDenied, "Resolve security challenge failed at requesting AuthCode - request denied." },
        { Category.Unknown, LoginError.SecuringCanceledLogin, "{0}" },
    };

    /// <summary>Has the player prove who it is, in the way that the game chooses. The refused request is to be sent again with the answer.</summary>
    public async Task<ChallengeResult> ResolveSecurityChallenge(SecurityChallengeInfo? securityChallengeInfo, LoginCredentials? loginCredentials)
    {
        // The null-forgiving uses of securityChallengeInfo below rely on this check.
        // loginCredentials is left out of it because null is allowed there: LoginAccount and
        // CreateAnonymousAccount pass null.
        if (!IsUsable((securityChallengeInfo, "securityChallengeInfo")))
        {
            return FailChallenge(LoginError.Preconditions);
        }

        tracking.SecurityChallengePrompt(TrackPromptAction.View);
        // The game decides, and this waits as long as it takes. View is tracked before and Submit
        // after, so a choice that was never made shows up as a View without a Submit.
        var choice = await Callbacks.OnHandleSecurityChallenge(loginCredentials?.Identifier, securityChallengeInfo!);
        tracking.SecurityChallengePrompt(TrackPromptAction.Submit, choice);
        return choice switch
        {
            SecurityMethodChoice.EmailAuth => await ResolveByCode(securityChallengeInfo!.EmailAuthId?.Id, loginCredentials),
            SecurityMethodChoice.Captcha => await ResolveByCaptcha(securityChallengeInfo!.Captcha, loginCredentials),
            SecurityMethodChoice.Facebook => Refuse("not implemented", "Fb security challenge not implemented {0}."),
            SecurityMethodChoice.EmailPassword => Refuse("not implemented", "Password not implemented enum: {0}."),
            _ => Refuse("unknown", "Unknown SecurityMethodChoice enum: {0}."),
        };

        ChallengeResult Refuse(string reason, string text)
        {
            // The short reason goes to tracking, the longer text into the error. Its placeholder
            // is filled by Replace, so the choice EmailPassword gives "Password not implemented
            // enum: EmailPassword."
            tracking.SecurityChallengePrompt(TrackPromptAction.Fail, choice, reason);
            return FailChallenge(LoginError.NoLoginAvailable, null, text.Replace("{0}", choice.ToString(), StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// The error code and the credentials go into the LoginErrorInfo that callers pass on or track.
    /// The message and the inner error travel beside it as details.
    /// </summary>
    private static ChallengeResult FailChallenge(LoginError error, LoginCredentials? credentials = null, string? message = null, ErrorInfo? inner = null) =>
        ChallengeResult.Error(new LoginErrorInfo(error, credentials), message, inner);

    /// <summary>
    /// Works on the address that the challenge names, not on the one of the refused login, which
    /// may not exist. The order is fixed: request a code, check that a code was really sent, then
    /// ask the player for it. refused serves the log line alone.
    /// </summary>
    private async Task<ChallengeResult> ResolveByCode(string? address, LoginCredentials? refused)
    {
        // The challenge may come without an email option. Nothing has been requested from the
        // service at this point.
        if (address is null)
        {
            return FailChallenge(
                LoginError.NoLoginAvailable,
                message: "No email id found in securityChallengeInfo, resulution: SecurityMethodChoice.EmailAuth");
        }

        // The secret is null because these credentials ask for the code. The code itself comes
        // back later in the credentials from the prompt.
        var credentials = new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, address, secret: null);
        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, AuthContext.SecurityChallenge);
        if (!sent.IsSuccessful)
        {
            LogBadAddress("ResolveSecurityChallenge", refused ?? credentials, sent.ErrorValue.Category);
            var failure = ChallengeCodeRefusals.Read(sent.ErrorInfo, credentials);
            tracking.SecurityChallengePrompt(TrackPromptAction.Fail, SecurityMethodChoice.EmailAuth, AuthenticationFlowUtils.GetReason(sent.ErrorValue));
            return ChallengeResult.Error(failure);
        }

        // The request may succeed and still have sent something other than a code. The challenge
        // is answered with a secret that the player enters, so prompting would be pointless then.
        if (sent.SuccessValue != VerificationMethod.Code)
        {
            var message = $"Verification method not supported for security challenge: {sent.SuccessValue}";
            tracking.SecurityChallengePrompt(TrackPromptAction.Fail, SecurityMethodChoice.EmailAuth, message);
            return FailChallenge(LoginError.SecuringCanceledLogin, credentials, message);
        }

        // Null means that the player gave up. Past this block proved holds the address together
        // with a code that the service has accepted, but that hasn't yet been spent on the
        // challenge.
        if (await PromptAuthCodeLoop(address, AuthContext.SecurityChallenge) is not { } proved)
        {
            tracking.SecurityChallengePrompt(TrackPromptAction.Fail, SecurityMethodChoice.EmailAuth);
            return FailChallenge(LoginError.SecuringCanceledLogin, credentials, "User canceled getting an auth code");
        }

        tracking.SecurityChallengePrompt(TrackPromptAction.Success, SecurityMethodChoice.EmailAuth);
        return ChallengeResult.Success(ToSecurityLogin(proved));
    }

    /// <summary>
    /// Answers the challenge with the option's Id and the value that the captcha flow ends with. A
    /// missing option needs no check of its own: its Label is then null, Uri.TryCreate returns
    /// false, and the method ends as for an invalid address.
    /// </summary>
    private async Task<ChallengeResult> ResolveByCaptcha(SecurityChallengeInfo.Option? captcha, LoginCredentials? refused)
    {
        // The address comes from outside and goes to the system's browser.
        if (!Uri.TryCreate(captcha?.Label, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp))
        {
            const string Message = "SecurityMethodChoice.Captcha: Uri is not valid.";
            Log<AuthenticationFlow>.Error(Message);
            return FailChallenge(LoginError.Unknown, refused, Message);
        }

        var prompt = new CaptchaChallengeFlow(page, tracking);
        // The callback itself gives no answer. The game drives the prompt object, and the outcome
        // arrives through CompletionTask.
        Callbacks.OnPromptCaptcha(prompt);
        var result = await prompt.CompletionTask;
        if (result.IsSuccessful)
        {
            // captcha can't be null here, since without it the address check above would have
            // failed.
            return ChallengeResult.Success(new SecurityLoginCredentials(SecurityLoginType.Captcha, captcha!.Id, result.SuccessValue));
        }

        var reason = result.ErrorValue.ToString();
        // Giving up is kept apart from failing: Cancel is tracked as Cancel and gives
        // SecuringCanceledLogin, any other error is tracked as Fail and gives
        // CaptchaVerificationFailed. Both carry the flow's error name as the inner error.
        var isCancelled = result.ErrorValue == CaptchaChallengeFlowError.Cancel;
        tracking.SecurityChallengePrompt(isCancelled ? TrackPromptAction.Cancel : TrackPromptAction.Fail, SecurityMethodChoice.Captcha);
        return isCancelled
            ? FailChallenge(LoginError.SecuringCanceledLogin, refused, "User canceled resolving the captcha challenge.", new ErrorInfo(reason, reason))
            : FailChallenge(LoginError.CaptchaVerificationFailed, refused, "Captcha flow failed.", new ErrorInfo(reason, reason));
    }

    /// <summary>
    /// Turns a proved address and its code into the form that goes along with a repeated request or
    /// a token refresh. The authentication method of the proved credentials is dropped; the type is
    /// QuarnEmailAuth instead.
    /// </summary>
    private static SecurityLoginCredentials ToSecurityLogin(LoginCredentials proved) =>
        new(SecurityLoginType.QuarnEmailAuth, proved.Identifier, proved.Secret);

    /// <summary>Asks for the code that proves an address, and leaves its use to the caller. Null when the player gives up.</summary>
    private Task<LoginCredentials?> PromptAuthCodeLoop(string address, AuthContext context) => PromptCode(
        AuthenticationMethod.QuarnEmailUnverified,
        address,
        context,
        async credentials =>
        {
            // Info serves as a test of the code: what it returns isn't looked at, just whether it
            // succeeded.
            var info = await identityService.Info(credentials, settings.CustomAttributes);
            if (info.IsSuccessful)
            {
                return CodeResult.Success(credentials);
            }

            // These two categories are treated as a code that no longer works, so a new one is
            // requested at once. For any other category nothing is sent, and the service's error
            // goes to the prompt in translated form.
            if (info.ErrorValue.Category is not (Category.MalformedRequest or Category.AuthMalformed))
            {
                return CodeResult.Error(AuthenticationFlowUtils.ToAuthSecretError(info.ErrorValue.Category), innerError: info.ErrorInfo);
            }

            (await identityService.RequestAuthCode(credentials, settings.Locale, context)).DiscardErrors();
            // The outcome of the new request doesn't change this answer: Expired is returned even
            // if no code could be sent.
            return CodeResult.Error(AuthSecretError.Expired);
        },
        () => RequestCode(new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, address, secret: null), context));

    /// <summary>Asks for the code that was sent to the account's new address. With it the address changes.</summary>
    private Task<LoginCredentials?> PromptConfirmAuthCodeLoop(string address)
    {
        // The address itself is the player's own text, and counted nowhere.
        tracking.EmailEditVerifyAction(TrackPromptAction.View);
        return PromptCode(
            AuthenticationMethod.QuarnEmailUnverified,
            address,
            AuthContext.ChangeEmail,
            async credentials =>
            {
                tracking.EmailEditVerifyAction(TrackPromptAction.Submit);
                // The account is read when a code is submitted, not when the prompt opens, because
                // a logout may have happened in between. known then keeps the request and Take on
                // the same account.
                if (account is not { } known)
                {
                    return CodeResult.Error(AuthSecretError.Preconditions);
                }

                // Here the code is spent at once, unlike in PromptAuthCodeLoop: when the prompt
                // succeeds, the address has already changed.
                var result = await Take(() => identityService.ConfirmUpdateEmail(credentials, known.InstallCredentials, settings.CustomAttributes), known);
                if (!result.IsSuccessful)
                {
                    var error = AuthenticationFlowUtils.ToAuthSecretError(result.ErrorValue.Category);
                    tracking.EmailEditVerifyAction(TrackPromptAction.Fail, error.ToString());
                    return CodeResult.Error(error, innerError: result.ErrorInfo);
                }

                Log<AuthenticationFlow>.Info("account updated and verified: {0}", result.SuccessValue.Account);
                tracking.EmailEditVerifyAction(TrackPromptAction.Success);
                return CodeResult.Success(credentials);
            },
            () =>
            {
                tracking.EmailEditVerifyAction(TrackPromptAction.Resend);
                // Another code comes from repeating UpdateEmail, the request that began the
                // change, and not from RequestAuthCode as in the other prompts.
                return identityService.UpdateEmail(
                    new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, address, secret: null), account?.InstallCredentials);
            });
    }

    /// <summary>Asks for the code that a new account begins with.</summary>
    private Task<LoginCredentials?> PromptCreateAuthCodeLoop(string address) => PromptCode(
        AuthenticationMethod.QuarnEmailAuthCode,
        address,
        AuthContext.Recover,
        async credentials =>
        {
            // The account is created while the prompt is still open, so it exists by the time the
            // credentials come back. A refusal is translated from its LoginError, where the other
            // prompts start from the service's category.
            var created = await CreateNewAccount(credentials, null);
            return created.IsSuccessful
                ? CodeResult.Success(credentials)
                : CodeResult.Error(AuthenticationFlowUtils.ToAuthSecretError(created.ErrorValue.LoginError), innerError: created.ErrorInfo);
        },
        () => RequestCode(new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, address, secret: ""), AuthContext.Recover));

    /// <summary>
    /// The common end of the code prompts. submit judges a code that was entered, resend asks the
    /// service for another one. The task ends when the flow does; no time limit is set here.
    /// </summary>
    private Task<LoginCredentials?> PromptCode(
        AuthenticationMethod method,
        string address,
        AuthContext context,
        Func<LoginCredentials, Task<CodeResult>> submit,
        Func<Task<Result<IdentityServiceError>>> resend)
    {
        var prompt = new QuarnAccountAuthCodeFlow(method, tracking, address, context, submit, resend);
        Callbacks.OnPromptAuthCode(prompt);
        return prompt.CompletionTask;
    }

    /// <summary>Has another code sent. A link would lead nowhere, since the player is asked for a code.</summary>
    private async Task<Result<IdentityServiceError>> RequestCode(LoginCredentials credentials, AuthContext context)
    {
        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, context);
        if (!sent.IsSuccessful)
        {
            return Result<IdentityServiceError>.Error(sent.ErrorInfo);
        }

        // A successful request that sent no code is turned into an error made up here, not by the
        // service. For a link the text is "Wrong Verification method in response: Link".
        return sent.SuccessValue == VerificationMethod.Code
            ? Result<IdentityServiceError>.Success()
            : Result<IdentityServiceError>.Error(new IdentityServiceError(
                400, IdentityServiceErrorCategory.InvalidAuthToken, $"Wrong Verification method in response: {sent.SuccessValue}"));
    }

    /// <summary>
    /// Callers can pass any failure, since categories that don't concern the address itself write
    /// nothing. With just two categories let through, whatever isn't InvalidEmailAddress must be
    /// the undeliverable one.
    /// </summary>
    private static void LogBadAddress(string operation, LoginCredentials credentials, Category category)
    {
        if (category is Category.InvalidEmailAddress or Category.UndeliverableEmailAddress)
        {
            var kind = category == Category.InvalidEmailAddress ? "invalid" : "undeliverable";
            Log<AuthenticationFlow>.Error(
                "{0}({1}) failed at requesting AuthCode: {2}", operation, credentials.Type, $"{kind} email address:{credentials.Identifier}.");
        }
    }
}
