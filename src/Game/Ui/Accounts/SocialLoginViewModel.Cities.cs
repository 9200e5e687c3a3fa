using Quarn.Authentication;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

using LoginResult = Result<AccountDetails, LoginErrorInfo>;

// How one city takes the place of another.
public abstract partial class SocialLoginViewModel
{
    private static Pid? PlayerNow => Account?.GameAccount?.PlayerId;

    /// <summary>Shows both cities, and asks which one it shall be here. False also when the other one can't be shown.</summary>
    protected async Task<bool> PromptRecoverFlow(AttachConflict attachConflict)
    {
        using var other = new PlayerBlob(Game.ProtoDB, Game.Patcher);
        if (attachConflict.PlayerId is { } player)
        {
            Log<SocialLoginViewModel>.Info("Securing conflict on {0} with player {1}", attachConflict.LoginCredentials!.Type, player);
            other.HandleFetchResult(await ClientPackages.Instance.Storage.Service.GetBlob(new BlobId(player, PlayerBlob.kBlobName), BlobType.Regular));
        }

        if (other.LoadState.Value is BlobLoadState.NotLoaded or BlobLoadState.Corrupted)
        {
            SetError(ErrorState.Unknown);
            return false;
        }

        var answer = new TaskCompletionSource<bool>();
        AuthConfirmController.Show(AuthConfirmViewModel.State.SwitchAccount, attachConflict.LoginCredentials!.Identifier, answer, other);
        return await answer.Task;
    }

    /// <summary>The login leads to another city.</summary>
    private async Task Recover(AttachConflict conflict, ErrorState whenNotSent)
    {
        var login = conflict.LoginCredentials!;
        bool asks = Game.ProtoDB.GetSetting(Settings.ConfirmRecoverAccountONOFF);
        if (asks)
        {
            Tracking.RecoverPrompt(conflict, TrackPromptAction.View);
            if (!await PromptRecoverFlow(conflict))
            {
                Log<SocialLoginViewModel>.Info("not recovering {0}", login.Type);
                Tracking.RecoverPrompt(conflict, TrackPromptAction.Cancel);
                return;
            }
        }

        Log<SocialLoginViewModel>.Info("recovering {0}", login.Type);
        Tracking.RecoverPrompt(conflict, TrackPromptAction.Submit, asks ? "manual" : "automatic");
        var result = await ChangeCity(flow => flow.Login(login, createGameAccountIfNotFound: false), whenNotSent);
        if (result is { IsSuccessful: false, ErrorValue.LoginError: LoginError.Unknown } && login.Type == AuthenticationMethod.QuarnEmailAuthCode)
        {
            // The code may have run out while the player compared both cities.
            var address = new LoginCredentials(AuthenticationMethod.QuarnEmailUnverified, login.Identifier, secret: null);
            result = await ChangeCity(flow => flow.Login(address, createGameAccountIfNotFound: false), whenNotSent, asksPlayer: true);
        }

        if (result?.IsSuccessful == true)
        {
            Tracking.RecoverPrompt(conflict, TrackPromptAction.Success);
        }
        else
        {
            Tracking.RecoverPrompt(conflict, TrackPromptAction.Fail, result?.ErrorValue.LoginError.ToString());
        }
    }

    /// <summary>Signs out or over. With somebody else signed in the game begins anew, as each start brings the player's own city.</summary>
    /// <param name="change">In as many steps as it takes.</param>
    /// <param name="whenNotSent">What to say when the city can't be sent to the server before. Then nothing changes.</param>
    /// <param name="asksPlayer">The saved game can't wait for the answers, so it goes on until the next start.</param>
    /// <returns>Null when nothing was tried.</returns>
    private async Task<LoginResult?> ChangeCity(Func<AuthenticationFlowBase, Task<LoginResult>> change, ErrorState whenNotSent, bool asksPlayer = false)
    {
        var (processor, lessons, before) = (Game.TransactionProcessor, Game.FTUESystem, PlayerNow);
        var hadLessons = lessons.Running;
        LoginResult? result = null;
        try
        {
            if (asksPlayer || processor.GetSuspendStateWithoutWaiting() != SuspendState.NotSuspended)
            {
                // In the middle of a lesson nothing is sent, not even what was played before it. So it ends, and comes again another time.
                lessons.Running = false;
                if (!await Send())
                {
                    return null;
                }

                // The streets go on earning while the player types.
                await Change(Send);
            }
            else
            {
                await ChangeWithSavedGame(() => Change(), whenNotSent);
            }

            if (IsSamePlayer() && result is { IsSuccessful: false } && result.ErrorValue.LoginError != LoginError.SecuringCanceledLogin)
            {
                SetError(ErrorState.Unknown);
            }

            return result;
        }
        finally
        {
            // Also after a fault in the middle of it: this city must not be saved as somebody else's.
            if (IsSamePlayer())
            {
                lessons.Running = hadLessons;
            }
            else if (GameComponent.InstanceOrNull is { ClientPackages: not null } game)
            {
                await game.Restart();
            }
        }

        async Task Change(Func<Task<bool>>? beforeLeaving = null) => result = await ClientPackages.Instance.ChangeAccount(change, beforeLeaving);

        async Task<bool> Send()
        {
            Game.CitySim.CollectAccumulatedGold();
            var push = (await processor.SynchronizeAsync()).GetLastPush().ResultType;

            // While the device's clock is ahead, the server takes nothing. Of a city in its first lesson nothing is missed.
            if (push is PushResultType.NoLocalChanges or PushResultType.PushedAllChanges
                || (push == PushResultType.TransactionWantsToRetryLater && Game.LocalPlayerInfo.Blob.CompletedFTUEs.Count == 0))
            {
                return true;
            }

            StayAsNotSent(push, whenNotSent);
            return false;
        }

        bool IsSamePlayer() => PlayerNow is { } now && now == before;
    }

    private async Task ChangeWithSavedGame(Func<Task> change, ErrorState whenNotSent)
    {
        // What the streets earn meanwhile would go to the other city.
        var (processor, streets) = (Game.TransactionProcessor, Game.CitySim);
        streets.CollectAccumulatedGold();
        streets.SuspendTransactions();
        HardSyncResult sync;
        try
        {
            sync = await processor.HardSynchronizeAsync(change);
        }
        finally
        {
            streets.ResumeTransactions();
        }

        if (sync.ResultType == HardSyncResultType.PushFailed)
        {
            StayAsNotSent(sync.Message, whenNotSent);
        }
        else if (sync.ResultType == HardSyncResultType.NoRemoteBlob)
        {
            await NewPlayerHelper.NewPlayer(processor);
            await processor.PushAsync();
        }
    }

    private void StayAsNotSent(object? reason, ErrorState error)
    {
        Log<SocialLoginViewModel>.Info("The account stays, as the city could not be sent: {0}", reason);
        SetError(error);
    }
}
