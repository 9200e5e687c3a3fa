using Quarn.Authentication;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Spirefold;

// What the player changes about the account. Nothing is locked while he is asked; only the change itself keeps the saved game waiting.
public abstract partial class SocialLoginViewModel
{
    /// <summary>The account button: it offers an account, or shows the player's.</summary>
    public void OnTap_QuarnAuth()
    {
        switch (GetState)
        {
            case State.Anonymous:
                Count("QIS_Auth", "click_signup");
                QISEntryController.Show(OnEntryAnswered);
                break;
            case State.QuarnUserAccount:
                OnTap_QisProfileCenter();
                break;
            default:
                OfflineDialogController.CheckOpen();
                break;
        }
    }

    public virtual void OnTap_QisProfileCenter() => QISProfileCenterController.Show();

    /// <summary>Gives the city an address.</summary>
    public void AttachEmail()
    {
        if (GetEmailStateHelper() == EmailState.None)
        {
            Context.QISLearnMore = false;
            LoginUsingEmail().LogExceptions();
        }
    }

    public void ConnectToFacebook()
    {
        Connect(AuthenticationMethod.Facebook, ErrorState.ChannelFailedLoginFacebook).LogExceptions();
        Count("fb_connect", "click_connect");
    }

    public void AttachWithSsoToken() => Connect(AuthenticationMethod.QuarnSso, ErrorState.ChannelFailedLoginSso).LogExceptions();

    public void ToggleConnectedToFacebook() => OfflineDialogController.CheckOpen();

    /// <param name="authMethod">What the account is to be signed in with, too.</param>
    /// <param name="potentialErrorState">What to say when the city can't be sent to the server before another takes its place.</param>
    public Task Connect(AuthenticationMethod authMethod, ErrorState potentialErrorState)
    {
        Tracking.AuthenticationPrompt(GetTrackSource(), authMethod);
        return Work(async () =>
        {
            var before = GetFacebookState;
            await AttachAction(authMethod, Refresh, HandleAttachError, potentialErrorState);
            if (GetFacebookState != before)
            {
                facebookConnectedChanged.Value?.Invoke();
            }
        });
    }

    protected async Task LoginUsingEmail(bool hasCityElsewhere = false)
    {
        if (OfflineDialogController.CheckOpen())
        {
            return;
        }

        Tracking.AuthenticationPrompt(GetTrackSource(), AuthenticationMethod.QuarnEmailUnverified);
        Context.HasCityElsewhere = hasCityElsewhere;
        try
        {
            await Work(() => AttachAction(AuthenticationMethod.QuarnEmailUnverified, Refresh, HandleAttachError, ErrorState.ChannelFailedLoginEmail));
        }
        finally
        {
            Context.HasCityElsewhere = false;
        }

        emailConnectedChanged.Value?.Invoke();
    }

    /// <summary>Signs out, and over to where the player wants to go on.</summary>
    protected async Task ShowLoginDialog()
    {
        if (OfflineDialogController.CheckOpen() || Social.IsAuthWorking)
        {
            return;
        }

        await Work(async () =>
        {
            Tracking.AuthenticationPrompt(TrackAuthenticationPromptSource.TitleScreen);
            var answer = new TaskCompletionSource<LoginViewModel.Choice>();
            LoginController.Show(answer);
            var choice = await answer.Task;
            if (choice == LoginViewModel.Choice.Cancel)
            {
                return;
            }

            AuthenticationMethod? method = choice switch
            {
                LoginViewModel.Choice.Facebook => AuthenticationMethod.Facebook,
                LoginViewModel.Choice.Email => AuthenticationMethod.QuarnEmailUnverified,
                _ => null,
            };
            Tracking.AuthenticationPrompt(TrackAuthenticationPromptSource.TitleScreen, method);
            errorState = null;
            if (method is { } other)
            {
                // Whoever gives up on the way is still in the old city.
                await ChangeCity(flow => flow.Login(other, createGameAccountIfNotFound: true), ErrorState.Unknown, asksPlayer: true);
            }
            else
            {
                await ChangeCity(
                    static async flow =>
                    {
                        (await flow.Logout()).DiscardErrors();
                        return await flow.Login(frictionlessRecover: true);
                    },
                    ErrorState.Unknown);
            }

            Refresh();
        });
    }

    /// <summary>Gives the account another way to sign in. One that leads to another city brings that, if the player wants it.</summary>
    /// <returns>False when there was an error, which <paramref name="errorCallback"/> has heard of.</returns>
    protected async Task<bool> AttachAction(
        AuthenticationMethod authMethod, Action refresh, Action<AuthenticationMethod, LoginErrorInfo> errorCallback, ErrorState whenNotSent = ErrorState.Unknown)
    {
        errorState = null;
        var result = await Attach(authMethod);
        if (result.IsSuccessful)
        {
            Log<SocialLoginViewModel>.Info("attach of {0} successful, refreshing dialog", authMethod);
            refresh();

            // The player may turn to the other computer now. In a lesson nothing is sent, so it begins anew.
            var lessons = Game.FTUESystem;
            (var hadLessons, lessons.Running) = (lessons.Running, false);
            try
            {
                Game.CitySim.CollectAccumulatedGold();
                await Game.TransactionProcessor.SynchronizeAsync();
            }
            finally
            {
                lessons.Running = hadLessons;
            }

            return true;
        }

        var (conflict, error) = result.ErrorValue.Match<(AttachConflict?, LoginErrorInfo?)>(static c => (c, null), static e => (null, e));
        if (conflict is not null)
        {
            await Recover(conflict, whenNotSent);
        }
        else
        {
            Log<SocialLoginViewModel>.Info("Authentication action was not successful: {0}", error!.LoginError);
            errorCallback(authMethod, error);
        }

        refresh();
        return conflict is not null;
    }

    protected void HandleAttachError(AuthenticationMethod authMethod, LoginErrorInfo loginErrorInfo)
    {
        var isFacebook = authMethod == AuthenticationMethod.Facebook;
        errorState = loginErrorInfo.LoginError switch
        {
            LoginError.SecuringCanceledLogin => errorState,
            LoginError.ChannelFailedLogin => isFacebook ? ErrorState.ChannelFailedLoginFacebook : ErrorState.ChannelFailedLoginEmail,
            LoginError.InvalidEmailAddress => ErrorState.InvalidEmailAddress,
            LoginError.AuthMethodAlreadyAttached => isFacebook ? ErrorState.AuthMethodAlreadyAttachedFacebook : ErrorState.AuthMethodAlreadyAttachedEmail,
            _ => ErrorState.Unknown,
        };
        Count("fb_connect", "fail_connect", loginErrorInfo.LoginError.ToString());
    }

    protected async Task Work(Func<Task> work)
    {
        SetWorking(true);
        try
        {
            await work();
        }
        finally
        {
            SetWorking(false);
        }
    }

    private void OnEntryAnswered(QISEntryViewModel.Result result)
    {
        // The answer comes when the card goes, and that may be the end of the game.
        if (result == QISEntryViewModel.Result.Cancel || GameComponent.InstanceOrNull?.ClientPackages is null)
        {
            return;
        }

        if (GetEmailState == EmailState.None)
        {
            Context.QISLearnMore = result == QISEntryViewModel.Result.LearnMore;
            LoginUsingEmail(hasCityElsewhere: result == QISEntryViewModel.Result.Login).LogExceptions();
        }
        else if (result != QISEntryViewModel.Result.LearnMore)
        {
            Tracking.SettingsAction(TrackSettingsAction.EmailUpdate);
        }
    }

    private void SetWorking(bool isWorking)
    {
        Social.IsAuthWorking = isWorking;
        if (!IsDestroyed)
        {
            NotifyPropertyChanged(nameof(IsAuthWorking));
        }
    }

    private static async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(AuthenticationMethod method)
    {
        // The network's own screen lies over the game.
        using var input = method == AuthenticationMethod.Facebook ? InputDisablerSystem.GetHandle() : null;
        return await ClientPackages.Instance.Authentication.Flow.Attach(method);
    }
}
