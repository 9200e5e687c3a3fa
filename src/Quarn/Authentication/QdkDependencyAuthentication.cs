/*
 * Registers the factories from which the container builds the sign-in parts. The main dependency
 * supplies default settings, stores, tracking, both flows and the package that gathers them. The
 * others build on it: one decorates the settings with captcha callbacks, one adds a Facebook
 * channel to the shared channel list, and the last supplies a working wrapper for that channel.
 * Factories look up their arguments by type, so the type a factory is registered under matters as
 * much as what it returns.
 */
using Quarn.Core;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.Track;

namespace Quarn.Authentication;

/// <summary>Signing in. The program sets <see cref="AuthenticationFlowSettings"/> with callbacks of its own, and the <see cref="TrackingConsent"/>.</summary>
public sealed class QdkDependencyAuthentication : Core.Qdk.Dependency<
    QdkDependencyCorePlatform,
    QdkDependencyCoreUtil,
    QdkDependencyServicesCommon,
    QdkDependencyServicesIdentity,
    QdkDependencyServicesMessaging,
    QdkDependencyServicesTrack>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        // A default with callbacks that do nothing, so the settings can be resolved even before a
        // program brings its own.
        qdkBuilder.SetFactory(static _ => new AuthenticationFlowSettings.Builder(new AuthenticationFlowCallbacksNoOp()).Build());
        // Asks for types registered further down. That works because the lookups sit inside the
        // lambda and run when the factory is called, not during Init.
        qdkBuilder.SetFactory<AuthenticationPackageBase>(static qdk => new AuthenticationContainerPackage(
            qdk.Get<AuthenticationFlowSettings>(),
            qdk.Get<AccountStoreBase>(),
            qdk.Get<SingularSsoTokenStoreBase>(),
            qdk.Get<AuthenticationFlowTrackingBase>(),
            qdk.Get<AuthenticationFlowBase>(),
            qdk.Get<MigrationFlowBase>()));
        qdkBuilder.SetFactory<AccountStoreBase>(static qdk => new AccountStorePreferences(qdk.Get<PreferencesBase>(), qdk.Get<QdkSettings>().AppId));
        qdkBuilder.SetFactory<SingularSsoTokenStoreBase>(static qdk => new SingularSsoTokenStoreWrappingMultiple(qdk.Get<SsoTokenStoreBase>()));
        qdkBuilder.SetFactory<SsoTokenStoreFactoryBase>(static _ => new SsoTokenStoreFactory());
        // No type argument is given, so this is registered under the return type of
        // CreateTokenStore. The singular store above looks it up as SsoTokenStoreBase, and the two
        // have to agree.
        qdkBuilder.SetFactory(static qdk => qdk.Get<SsoTokenStoreFactoryBase>().CreateTokenStore(
            qdk.Get<PreferencesBase>(), qdk.Get<QdkSettings>().AppId, qdk.Get<AuthenticationFlowSettings>().DisableSso));
        qdkBuilder.SetFactory<AuthenticationFlowTrackingBase>(static qdk => new AuthenticationFlowTracking(qdk.Get<TrackServiceBase>()));
        // Starts out empty; other dependencies add their channels through decorators, and
        // AuthenticationFlow takes the list as its last argument.
        qdkBuilder.Set(new LoginChannels());
        // Registered under the concrete type because MigrationFlow needs it as challenge resolver
        // and as authentication store, roles that AuthenticationFlowBase isn't asked for here.
        qdkBuilder.SetFactory(static qdk => new AuthenticationFlow(
            qdk.Get<AuthenticationFlowSettings>(),
            qdk.Get<AccountStoreBase>(),
            qdk.Get<SingularSsoTokenStoreBase>(),
            qdk.Get<AuthenticationFlowTrackingBase>(),
            qdk.Get<IdentityServiceBase>(),
            qdk.Get<MessagingServiceBase>(),
            qdk.Get<ServiceClientBase>(),
            qdk.Get<LoginChannels>()));
        // Forwards to the concrete registration instead of constructing a second flow with its own
        // argument list.
        qdkBuilder.SetFactory<AuthenticationFlowBase>(static qdk => qdk.Get<AuthenticationFlow>());
        qdkBuilder.SetFactory<MigrationFlowBase>(static qdk => new MigrationFlow(
            qdk.Get<AuthenticationFlowSettings>(), qdk.Get<IdentityServiceBase>(), qdk.Get<AuthenticationFlow>(), qdk.Get<AuthenticationFlow>()));
    }
}

/// <summary>Captchas beside the program's own prompts.</summary>
public sealed class QdkDependencyAuthenticationCaptchaEngine : Core.Qdk.Dependency<QdkDependencyAuthentication>
{
    /// <summary>
    /// Starts a builder from the existing settings and sets only the callbacks, wrapping those
    /// already there so that the program's prompts stay reachable behind the captcha handling.
    /// </summary>
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.AddDecorator<AuthenticationFlowSettings>(static (_, settings) =>
        new AuthenticationFlowSettings.Builder(settings)
        {
            AuthFlowCallbacks = new AuthenticationFlowCallbacksCaptchaDecorator(settings.AuthFlowCallbacks!),
        }.Build());
}

/// <summary>Signing in through the social network. The program sets <see cref="LoginChannelFacebookSettings"/>.</summary>
public sealed class QdkDependencyAuthenticationFacebook : Core.Qdk.Dependency<QdkDependencyAuthentication>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<FacebookWrapperBase>(static _ => new FacebookWrapperNoOp());
        qdkBuilder.SetFactory(static qdk => new LoginChannelFacebook(qdk.Get<FacebookWrapperBase>(), qdk.Get<LoginChannelFacebookSettings>()));
        qdkBuilder.AddDecorator<LoginChannels>(static (qdk, channels) =>
        {
            // Adds the channel only if none serves Facebook yet, so one added earlier is kept and
            // a repeated run adds no duplicate. On an empty list TrueForAll is true, and the
            // channel is added.
            if (channels.TrueForAll(static c => c.AuthenticationMethod != AuthenticationMethod.Facebook))
            {
                channels.Add(qdk.Get<LoginChannelFacebook>());
            }

            return channels;
        });
    }
}

/// <summary>The social network's own library, where there is one.</summary>
public sealed class QdkDependencyAuthenticationFacebookEngine : Core.Qdk.Dependency<QdkDependencyAuthenticationFacebook>
{
    /// <summary>
    /// Uses the same FacebookWrapperBase key as the no-op wrapper of the dependency it builds on.
    /// LoginChannelFacebook asks for that base type, so its own registration needs no change.
    /// </summary>
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.SetFactory<FacebookWrapperBase>(static _ => new FacebookWrapper());
}
