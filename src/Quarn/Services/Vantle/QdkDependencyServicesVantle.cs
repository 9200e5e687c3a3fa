using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.Guilds;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>The realtime channel. It opens as soon as a player is signed in.</summary>
public sealed class QdkDependencyServicesVantle
    : Core.Qdk.Dependency<QdkDependencyCorePlatform, QdkDependencyCoreUtil, QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<VantleSettings>(static _ => new VantleSettings.Builder().Build()!);
        qdkBuilder.SetFactory<VantlePackageBase>(static qdk => new VantleContainerPackage(qdk.Get<VantleServiceBase>(), qdk.Get<VantleClientBase>()));
        qdkBuilder.SetFactory<VantleServiceBase>(static qdk => new VantleService(qdk.Get<ServiceClientBase>()));
        qdkBuilder.SetFactory<VantleClientBase>(static qdk => new VantleClient(
            qdk.Get<TransportBase>(), qdk.Get<ThreadDispatcherBase>(), qdk.Get<VantleSettings>()));
        qdkBuilder.AddDecorator<VantleClientBase>((qdk, client) =>
        {
            var services = qdk.Get<ServiceClientBase>();
            var player = default(Pid);
            services.Ready += OpenSession;
            qdk.OnDispose<VantleClientBase>(() => services.Ready -= OpenSession);
            return client;

            // Somebody else must not get what is for the player before.
            void OpenSession(object? sender, EventArgs args)
            {
                if (services.Session is not { } session)
                {
                    return;
                }

                if (session.PlayerId == player)
                {
                    client.RenewToken(session.Token, (int)session.Snid, services.Settings.QuarnAppId);
                    return;
                }

                Log<VantleClient>.Debug("Connecting to vantle with PlayerId: {0}", session.PlayerId);
                var hasOtherSession = player != default && client.IsConnected();
                player = session.PlayerId;
                client.EstablishSession(session.Token, (int)session.Snid, services.Settings.QuarnAppId);
                if (hasOtherSession)
                {
                    client.ForceReconnect();
                }
            }
        });
        qdkBuilder.SetFactory<TransportBase>(static qdk => new TransportTcp(
            qdk.Get<TransportFactoryBase>(), qdk.Get<ThreadDispatcherBase>(), qdk.Get<VantleSettings>()));
    }
}

/// <summary>Guilds tell over the realtime channel what happens in them.</summary>
public sealed class QdkDependencyServicesGuildsVantle : Core.Qdk.Dependency<QdkDependencyServicesGuilds, QdkDependencyServicesVantle>
{
    public override void Init(Core.Qdk.Builder qdkBuilder) =>
        qdkBuilder.SetFactory<GuildsNotifierBase>(static qdk => new VantleGuildsNotifier(qdk.Get<VantleClientBase>()));
}

/// <summary>Conversations tell over the realtime channel what happens in them.</summary>
public sealed class QdkDependencyServicesConversationVantle : Core.Qdk.Dependency<QdkDependencyServicesConversation, QdkDependencyServicesVantle>
{
    public override void Init(Core.Qdk.Builder qdkBuilder) =>
        qdkBuilder.SetFactory<ConversationNotifierBase>(static qdk => new VantleConversationNotifier(qdk.Get<VantleClientBase>()));
}
