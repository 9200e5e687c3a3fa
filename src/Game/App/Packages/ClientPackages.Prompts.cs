/*
 * Gives the sign-in flow what it needs from the player. The flow calls AuthFlowCallbacks, which
 * opens a dialog, answers by itself or hands the question to the running account change. EndLogin
 * comes to OnCancelLoginChallenge when the player has given up a security challenge. Dialogs that
 * may come up during the start go through WhenPlaying, which holds them back until the content is
 * loaded.
 */
using Quarn.Authentication;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Spirefold;

// What a sign-in asks the player.
public sealed partial class ClientPackages
{
    /// <summary>The player gave no code. Nobody is signed in meanwhile.</summary>
    private async Task OnCancelLoginChallenge()
    {
        // loggingIn is still true here, as EndLogin returned before clearing it. So UpdatePackages
        // begins no second attempt while the dialog is open; the attempt below clears it at its
        // end.
        var answer = new TaskCompletionSource<bool>();
        WhenPlaying(() => AuthConfirmController.Show(AuthConfirmViewModel.State.ChallengeCancel, "", answer));
        // The answer is turned round: true tries the same login again, false goes on with
        // LoginNew.
        await AttemptLogin(loginNew: !await answer.Task);
    }

    /// <summary>The start needn't wait for an answer, and no dialog opens before its end.</summary>
    private static void WhenPlaying(Action show)
    {
        // Comes without waiting for the dialog: if the start waited for the sign-in while the
        // dialog waits for the start, neither would go on.
        Instance.LoginAttempted.Value = true;
        _ = new OneShotCallbackWhenTrue(GameComponent.Instance.DLCStartupComplete, show);
    }

    /// <summary>Each question has its dialog, which answers it.</summary>
    public sealed class AuthFlowCallbacks : AuthenticationFlowCallbacksBase
    {
        public override void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow) => EmailLoginController.Show(
            UIContext.Instance.QISLearnMore ? EmailLoginViewModel.State.LearnMore : EmailLoginViewModel.State.Login, new TaskCompletionSource<string?>(), loginFlow);

        /// <summary>
        /// Chooses e-mail at once, whatever the challenge offers, and asks nobody.
        /// </summary>
        public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo) =>
            Task.FromResult(SecurityMethodChoice.EmailAuth);

        public override void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow) =>
            WhenPlaying(() => SecurityChallenge.Show(new TaskCompletionSource<string?>(), authCodeFlow));

        public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow) =>
            EmailLoginController.Show(EmailLoginViewModel.State.ChangeEmail, new TaskCompletionSource<string?>(), loginFlow);

        /// <summary>
        /// The callback is the one given to ChangeAccount, and is there only while that runs. At
        /// other times the base class decides.
        /// </summary>
        public override Task<bool> OnLeaveAccount() => Instance.leaveAccount?.Invoke() ?? base.OnLeaveAccount();

        /// <summary>There is no page that could show one here.</summary>
        public override void OnPromptCaptcha(CaptchaChallengeFlowBase flow) => flow.Cancel();

        /// <summary>
        /// Waits until the dialog has completed the answer. The opt-in is not asked for:
        /// displayOptIn has no effect, and the result says false.
        /// </summary>
        public override async Task<ConfirmCreateResult> OnConfirmCreateAccount(string? emailAddress, bool displayOptIn)
        {
            var answer = new TaskCompletionSource<bool>();
            var question = UIContext.Instance.HasCityElsewhere ? AuthConfirmViewModel.State.NoCity : AuthConfirmViewModel.State.EmailCreate;
            AuthConfirmController.Show(question, emailAddress, answer);
            return new ConfirmCreateResult(await answer.Task, OptIn: false);
        }
    }
}
