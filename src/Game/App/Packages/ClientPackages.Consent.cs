using Quarn.Core.Tasks;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Spirefold;

// Whether what happens in the game may be told to the services: only after the player has accepted terms of service.
public sealed partial class ClientPackages
{
    /// <summary>Holds the player who has accepted, so that the next start knows before the saved game is there.</summary>
    private const string ConsentKey = "tracking_consent";

    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(1);

    /// <summary>Where records wait for the network.</summary>
    public static IEnumerable<string> TrackedFolders =>
        ((string[])[TrackPackage.NormalFolder, TrackPackage.HighFolder, LogPackage.Folder, LogPackage.QueueFolder])
        .Select(static folder => Path.Combine(DataFolder.Path, folder));

    /// <summary>The services hear what happens in the game. Until then, what is tracked is dropped.</summary>
    public bool IsTracking => !isDisposed && Consent.IsGiven;

    private TrackingConsent Consent => Qdk.Get<TrackingConsent>();

    /// <summary>From now on the saved game says whether its player has accepted.</summary>
    public void FollowConsent(PlayerBlob blob)
    {
        blob.LoadState.Changed += (_, _) => Follow();
        blob.Flags.CollectionModified += (_, _) => Follow();
        Follow();

        void Follow()
        {
            if (isDisposed || blob.LoadState.Value is not (BlobLoadState.LoadedExisting or BlobLoadState.CreatedNew))
            {
                return;
            }

            var isGiven = blob.Flags.GetValueOrDefault(PlayerBlob.TermsOfServiceVersion) > 0;
            if (isGiven != Consent.IsGiven)
            {
                Preferences.Set(ConsentKey, isGiven ? GetLastPlayer() : "");
                Consent.IsGiven = isGiven;
            }
        }
    }

    /// <summary>Ends the session and sends what waits, before the program ends. What doesn't arrive in time goes out after the next start.</summary>
    public async Task SendTracked()
    {
        if (isDisposed)
        {
            return;
        }

        EndLifecycle();
        var service = Track?.BatchedService;
        if (!Consent.IsGiven || service is not { WaitingEvents: > 0 })
        {
            return;
        }

        var end = new TaskCompletionSource();
        service.OnBatchFlush += (_, flush) => _ = (!flush.Success || service.WaitingEvents == 0) && end.TrySetResult();
        service.SendImmediately();
        await Task.WhenAny(end.Task, TaskUtil.Delay(LongestFarewell));
    }

    /// <summary>Lets go of the folders, for good.</summary>
    public void ForgetTracked()
    {
        Consent.IsGiven = false;
        Qdk.Get<BatchedTrackServiceBase>().Dispose();
        Qdk.Get<LogServiceBase>().Dispose();
    }

    /// <summary>Whose game this device has, also while nobody is signed in. Empty before the first sign-in.</summary>
    public string GetLastPlayer() => Authentication.AccountStore.GetLastUsedAccount()?.GameAccount?.PlayerId.ToString() ?? "";

    private void RecallConsent()
    {
        var player = GetLastPlayer();
        Consent.IsGiven = player.Length > 0 && Preferences.GetText(ConsentKey) == player;
    }
}
