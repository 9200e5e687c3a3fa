using Quarn.Authentication;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Vantle;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class ClientPackages
{
    /// <summary>Tokens are good for a day. By the device's clock nobody can tell when one ends, as that may be wrong.</summary>
    private static readonly TimeSpan BetweenRenewals = TimeSpan.FromHours(1);

    private readonly ServiceClientBase serviceClient;
    private bool loggingIn;
    private bool hasEnded;
    private int accountChanges;
    private Func<Task<bool>>? leaveAccount;
    private float loginAttemptCooldownSeconds;
    private DateTimeOffset lastRenewal;

    /// <summary>The player is signing out or over: until that has ended, nobody is signed in beside it.</summary>
    public bool IsChangingAccount => accountChanges > 0;

    /// <summary>The first attempt. <see cref="LoginAttempted"/> says when it has ended. The data folder is this program's by now.</summary>
    public void StartLogin()
    {
        if (!isDisposed)
        {
            RecallConsent();
            ApplicationLifecycle.Start();
            Net.NetStatus.StartPeriodicCheck();
            GameComponent.InstanceOrNull?.LoadReport.RecordStart("BrevickLogin");
            _ = AttemptLogin(loginNew: false);
        }
    }

    /// <summary>Once a frame. Whoever is signed out is signed in again, as soon as there is a network.</summary>
    public void UpdatePackages()
    {
        if (isDisposed)
        {
            return;
        }

        ApplicationLifecycle.Update(Clock.UnscaledDelta);
        loginAttemptCooldownSeconds = Math.Max(0, loginAttemptCooldownSeconds - Clock.Delta);
        if (IsChangingAccount)
        {
            return;
        }

        if (LoggedIn.Value && serviceClient.Session is null)
        {
            // Signing out announces nothing.
            LoggedIn.Value = false;
        }

        // After a night's sleep as well, and after the clock was set.
        var needsLogin = !LoggedIn.Value || (Clock.UtcNow - lastRenewal).Duration() > BetweenRenewals;
        if (needsLogin && Net.NetStatus.IsOnline && !loggingIn && loginAttemptCooldownSeconds <= 0)
        {
            _ = AttemptLogin(loginNew: false);
        }
    }

    /// <summary>
    /// Signs out or over, in as many steps as it takes. The session that it ends with counts; without one the player is signed in again as
    /// at the next start.
    /// </summary>
    /// <param name="change">May ask the player.</param>
    /// <param name="beforeLeaving">Runs when all is answered. With false the account stays.</param>
    public async Task<T> ChangeAccount<T>(Func<AuthenticationFlowBase, Task<T>> change, Func<Task<bool>>? beforeLeaving = null)
    {
        accountChanges++;
        leaveAccount = beforeLeaving;
        try
        {
            return await change(Authentication.Flow);
        }
        finally
        {
            if (!isDisposed && ServicesCommon.Client.Session is not null)
            {
                OnSessionEstablished();
            }

            leaveAccount = null;
            accountChanges--;
        }
    }

    public void PauseChanged(bool pause)
    {
        if (!isDisposed)
        {
            ApplicationLifecycle.Pause(pause);
            if (!pause)
            {
                Payments.InAppPurchaser.OnResume();
            }
        }
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            EndLifecycle();
            DLCSystemCoordinator?.Dispose();
            Qdk.Dispose();
            crashes.Dispose();
        }
    }

    private void EndLifecycle()
    {
        if (!hasEnded)
        {
            hasEnded = true;
            ApplicationLifecycle.Stop();
        }
    }

    private async Task AttemptLogin(bool loginNew)
    {
        loggingIn = true;
        lastRenewal = Clock.UtcNow;
        loginAttemptCooldownSeconds = GetCooldownSeconds();
        try
        {
            var flow = Authentication.Flow;
            EndLogin(await (loginNew ? flow.LoginNew(frictionlessRecover: true) : flow.Login(frictionlessRecover: true)));
        }
        catch (Exception exception)
        {
            Log<ClientPackages>.Error("LoginTask failed: {0}", exception);
            EndLogin(null);
        }
    }

    private void EndLogin(Result<AccountDetails, LoginErrorInfo>? result)
    {
        if (isDisposed)
        {
            return;
        }

        GameComponent.InstanceOrNull?.LoadReport.RecordEnd("BrevickLogin");
        if (result is { IsSuccessful: false, ErrorValue.LoginError: LoginError.SecuringCanceledLogin })
        {
            OnCancelLoginChallenge().LogExceptions();
            return;
        }

        if (result?.IsSuccessful == true)
        {
            OnSessionEstablished();
        }

        LoginAttempted.Value = true;
        loggingIn = false;
    }

    private static float GetCooldownSeconds() =>
        ModelRoot.InstanceOrNull?.ProtoDB.GetSetting(Settings.AuthCooldownSeconds) is { } seconds ? seconds : 1;

    private void AuthenticationAcquiredSession()
    {
        if (isDisposed)
        {
            Log<ClientPackages>.Warn("Received Task callback but owner ClientPackages class has been disposed. Ignoring body invocation");
            return;
        }

        if (ServicesCommon.Client.Session is { } session)
        {
            KvCrashReportingManager.SetUser(session.PlayerId);
        }

        if (Vantle.Client.IsAuthenticated())
        {
            OnSessionEstablished();
        }
        else
        {
            Vantle.Client.SessionEstablished += OnFirstSession;
        }

        // Later ones only follow a loss of the channel: they sign nobody in.
        void OnFirstSession(object? sender, SessionEstablishedEventArgs args)
        {
            Vantle.Client.SessionEstablished -= OnFirstSession;
            OnSessionEstablished();
        }
    }

    private void OnSessionEstablished()
    {
        TakeSession();
        LoggedIn.Value = true;
        var client = ServicesCommon.Client;
        client.Ready -= OnReady;
        client.Ready += OnReady;
        client.SessionExpired -= OnSessionExpired;
        client.SessionExpired += OnSessionExpired;
    }

    private void OnReady(object? sender, EventArgs args)
    {
        TakeSession();
        Log<ClientPackages>.Info("session is set: {0}", Pid.Value);
    }

    private void OnSessionExpired(object? sender, EventArgs args)
    {
        Log<ClientPackages>.Info("session is expired: {0}", Pid.Value);
        LoggedIn.Value = false;
    }

    private void TakeSession()
    {
        Session.Value = ServicesCommon.Client.Session;
        Pid.Value = Session.Value?.PlayerId ?? default;
        AuthCredentialsDeviceId.Value = Authentication.Flow.Account?.InstallCredentials?.Identifier ?? 0;
    }
}
