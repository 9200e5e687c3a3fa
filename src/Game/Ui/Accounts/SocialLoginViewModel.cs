using System.Collections;
using Quarn.Authentication;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Behind every screen that shows and changes the player's account. Questions on the way have screens of their own, which
/// <see cref="ClientPackages.AuthFlowCallbacks"/> brings up.
/// </summary>
public abstract partial class SocialLoginViewModel : ViewModelBase
{
    private const string Yes = "1";

    private static readonly PerHost<Action?> facebookConnectedChanged = new(static () => null);
    private static readonly PerHost<Action?> emailConnectedChanged = new(static () => null);

    private Observable<Pid>? playerId;
    private ErrorState? errorState;

    public static event Action? OnFacebookConnectedChanged
    {
        add => facebookConnectedChanged.Value += value;
        remove => facebookConnectedChanged.Value -= value;
    }

    public static event Action? OnEmailConnectedChanged
    {
        add => emailConnectedChanged.Value += value;
        remove => emailConnectedChanged.Value -= value;
    }

    public enum State
    {
        /// <summary>Nobody is signed in yet.</summary>
        None,

        /// <summary>Only this device leads to the city.</summary>
        Anonymous,
        QuarnUserAccount,
    }

    public enum FacebookState
    {
        NotInitialized,
        Connected,
        Disconnected,
    }

    public enum EmailState
    {
        None,
        Unverified,
        Verified,
    }

    /// <summary>Each has its text, under "AuthError_" and its name.</summary>
    public enum ErrorState
    {
        None,
        ChannelFailedLoginFacebook,
        ChannelFailedLoginEmail,
        InvalidEmailAddress,
        AuthMethodAlreadyAttachedFacebook,
        AuthMethodAlreadyAttachedEmail,
        LoginAttachedToDifferentUserAccountFacebook,
        LoginAttachedToDifferentUserAccountEmail,
        Unknown,
        ChannelFailedLoginSso,
    }

    /// <summary>Where nobody sends codes there are no accounts, and no word of them.</summary>
    public static bool AreAccountsOffered => ServiceAddress.IsConfigured || LocalHome.Instance.Services.SendCode is not null;

    /// <summary>Counts that the screen was seen.</summary>
    [Authored] public bool ShouldLogInitializeButtonStat { get; set; } = true;

    [Authored] public float GoldHideDelaySecs { get; set; } = 1;

    public State GetState => Account switch
    {
        null => State.None,
        { UserAccount: not null } => State.QuarnUserAccount,
        _ => State.Anonymous,
    };

    public EmailState GetEmailState => GetEmailStateHelper();

    public string GetEmailAddress => Account?.UserAccount?.Email?.Id ?? "";

    public FacebookState GetFacebookState => GetFacebookStateHelper();

    public long PlayerID => playerId?.Value.Value ?? 0;

    public ErrorState GetErrorState => errorState ?? ErrorState.None;

    public string GetErrorLocKey => errorState is { } error ? $"AuthError_{error}" : "";

    public bool HasError => errorState is not null;

    public bool IsAuthWorking => Social.IsAuthWorking;

    public bool ShouldHideEmailLogin => GetState == State.Anonymous && Game.ProtoDB.GetSetting(Settings.FbMasterOnoff)?.stringValue == Yes;

    public bool EnableAuthOptions => true;

    public bool GetHasFacebookChestToClaim => HasFacebookChestToClaim();

    /// <summary>How much is seen of what the social network's login pays.</summary>
    public float GetGoldAlpha { get; private set; }

    public string GetTrackSourceString => GetTrackSource().ToString();

    protected static AccountDetails? Account => ClientPackages.InstanceOrNull?.Authentication.Flow.Account;

    protected ModelRoot Game { get; set; } = null!;

    protected UIContext Context { get; set; } = null!;

    private static AuthenticationFlowTrackingBase Tracking => ClientPackages.Instance.Authentication.Tracking;

    private SocialManager Social => Game.SocialManager;

    /// <summary>More than this device leads to the player's city.</summary>
    public static bool IsConnectedToEmailOrFacebook() => Account is { IsAnonymous: false };

    public static bool HasFacebookChestToClaim() => false;

    public static FacebookState GetFacebookStateHelper() => FacebookState.NotInitialized;

    /// <summary>The social network's own answer. The first time, it is only started.</summary>
    public static FacebookState GetFacebookStateHelper(FacebookWrapper? wrapper, SocialLoginViewModel? viewModel)
    {
        if (wrapper is null)
        {
            Log<SocialLoginViewModel>.Error("GetFacebookStateHelper null facebookWrapper");
            return FacebookState.Disconnected;
        }

        if (wrapper.IsInitialized)
        {
            return wrapper.IsLoggedIn ? FacebookState.Connected : FacebookState.Disconnected;
        }

        SpinUpFacebook(wrapper, viewModel).LogExceptions();
        return FacebookState.NotInitialized;
    }

    public static async Task SpinUpFacebook(FacebookWrapper wrapper, SocialLoginViewModel? viewModel)
    {
        try
        {
            await wrapper.Init(QuarnConstants.FacebookAppId.ToString(), null);
            if (!wrapper.IsInitialized)
            {
                Log<SocialLoginViewModel>.Error("Failed to init Facebook plugin");
            }
        }
        catch (Exception exception)
        {
            Log<SocialLoginViewModel>.Error("Failed to init Facebook plugin, exception: " + exception);
        }

        viewModel?.NotifyPropertyChanged(nameof(GetFacebookState));
    }

    /// <summary>The models are the subclass's to take.</summary>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (ShouldLogInitializeButtonStat)
        {
            CheckLogButtonViewStat();
        }
    }

    public void CheckLogButtonViewStat()
    {
        if (Account?.UserAccount?.Facebook is null)
        {
            Count("fb_connect", "view");
        }
    }

    public void ShowGold(bool show)
    {
        GetGoldAlpha = show ? 1 : 0;
        NotifyPropertyChanged(nameof(GetGoldAlpha));
    }

    protected static EmailState GetEmailStateHelper() => Account?.UserAccount?.Email switch
    {
        null => EmailState.None,
        { Verified: true } => EmailState.Verified,
        _ => EmailState.Unverified,
    };

    /// <summary>Where the screen is, for the count of its steps.</summary>
    protected abstract TrackAuthenticationPromptSource GetTrackSource();

    protected void InitializeModelRoot(ModelRoot modelRoot) => (Game, Context, playerId) = (modelRoot, modelRoot.UIContext, modelRoot.LocalPlayerInfo.Pid);

    protected void TrackView() => Tracking.AuthenticationPrompt(GetTrackSource());

    protected void HandleFBIncentiveClaimed() => ShowGold(true);

    protected IEnumerator HideGold()
    {
        yield return Engine.Wait.Seconds(GoldHideDelaySecs);
        ShowGold(false);
    }

    /// <summary>The account may be another one.</summary>
    protected virtual void Refresh()
    {
        if (IsDestroyed)
        {
            return;
        }

        NotifyPropertyChanged(nameof(GetState));
        NotifyPropertyChanged(nameof(PlayerID));
        NotifyPropertyChanged(nameof(GetFacebookState));
        NotifyPropertyChanged(nameof(GetEmailState));
        NotifyErrorChanged();
        NotifyPropertyChanged(nameof(GetEmailAddress));
    }

    private void SetError(ErrorState error)
    {
        errorState = error;
        if (!IsDestroyed)
        {
            NotifyErrorChanged();
        }
    }

    private void NotifyErrorChanged()
    {
        NotifyPropertyChanged(nameof(GetErrorState));
        NotifyPropertyChanged(nameof(GetErrorLocKey));
        NotifyPropertyChanged(nameof(HasError));
    }

    private void Count(string counter, string phylum, string? @class = null) =>
        StatManager.WriteTrackCount(counter, GetTrackSourceString, phylum, @class, null, null, null, 1);
}
