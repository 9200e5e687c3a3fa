using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.Track;

namespace Quarn.Authentication;

// What the library offers beside the container's own package. The game uses none of it.

/// <summary>Signing in for a program without a container. The parts belong to the package.</summary>
public sealed class AuthenticationPackage : AuthenticationPackageBase
{
    /// <param name="settings">What the program wants.</param>
    /// <param name="identityPackage">Knows the accounts.</param>
    /// <param name="messagingPackage">Notes whether mail is welcome.</param>
    /// <param name="trackPackage">Counts the steps.</param>
    /// <param name="servicesCommon">Gets the session.</param>
    /// <param name="preferences">Hold secrets, so they have to be protected ones.</param>
    /// <param name="loginChannels">Other networks to sign in with.</param>
    public AuthenticationPackage(
        AuthenticationFlowSettings settings,
        IdentityPackageBase identityPackage,
        MessagingPackageBase messagingPackage,
        TrackPackageBase trackPackage,
        ServicesCommonPackageBase servicesCommon,
        PreferencesBase preferences,
        IReadOnlyList<LoginChannelBase> loginChannels)
    {
        var appId = servicesCommon.Settings.QuarnAppId ?? "";
        Settings = settings;
        AccountStore = new AccountStorePreferences(preferences, appId);
        SsoTokenStore = new SingularSsoTokenStoreWrappingMultiple(new SsoTokenStoreFactory().CreateTokenStore(preferences, appId, settings.DisableSso));
        Tracking = new AuthenticationFlowTracking(trackPackage.Service);
        var flow = new AuthenticationFlow(
            settings, AccountStore, SsoTokenStore, Tracking, identityPackage.Service, messagingPackage.Service, servicesCommon.Client, loginChannels);
        Flow = flow;
        MigrationFlow = new MigrationFlow(settings, identityPackage.Service, flow, flow);
    }

    public override AccountStoreBase AccountStore { get; }

    public override SingularSsoTokenStoreBase SsoTokenStore { get; }

    public override AuthenticationFlowTrackingBase Tracking { get; }

    public override AuthenticationFlowBase Flow { get; }

    public override MigrationFlowBase MigrationFlow { get; }

    public override AuthenticationFlowSettings Settings { get; }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            MigrationFlow.Dispose();
            Flow.Dispose();
            Tracking.Dispose();
            SsoTokenStore.Dispose();
        }
    }
}
