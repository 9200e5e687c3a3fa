using Quarn.Authentication;
using Quarn.Content.QLocalization;
using Quarn.Core;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Game.CrashReporting;
using Quarn.Metrics.Analytics;
using Quarn.Metrics.QTrack;
using Quarn.Metrics.UserAcquisition;
using Quarn.Payments.IAP;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.CsReport;
using Quarn.Qdk.Services.Finder;
using Quarn.Qdk.Services.Guilds;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Leaderboards;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;
using Quarn.Qdk.Services.Track;
using Quarn.Qdk.Services.Vantle;
using Spirefold.Engine;
using Container = Quarn.Core.Qdk;

namespace Spirefold;

/// <summary>The one way to the online services, and the sign-in that opens them. A service that this program does not have is null.</summary>
public sealed partial class ClientPackages : IServiceLocator, IDisposable
{
    private static readonly PerHost<ClientPackages?> Current = new(static () => null);

    private readonly SdkCrashReporter crashes = new();
    private bool isDisposed;

    /// <summary>The running game's. Ask <see cref="InstanceOrNull"/> where there may be none.</summary>
    public static ClientPackages Instance => Current.Value ?? throw new InvalidOperationException("The services are not there yet.");

    public static ClientPackages? InstanceOrNull => Current.Value is { isDisposed: false } running ? running : null;

    public Container Qdk { get; private set; }

    public CrashReporter CrashReporter { get; }

    public LocalizationPackage Localization { get; }

    /// <summary>Finds persons by what another network calls them.</summary>
    public QidsService Qids { get; }

    /// <summary>Finds the players of this game behind persons.</summary>
    public PlayerIdService PlayerId { get; }

    /// <summary>The texts of the player's language are there.</summary>
    public Observable<bool> LocDataHasBeenLoaded { get; } = new(false);

    public Observable<bool> LoggedIn { get; } = new(false);

    /// <summary>A first sign-in has ended, well or not.</summary>
    public Observable<bool> LoginAttempted { get; } = new(false);

    public Observable<Pid> Pid { get; } = new();

    public Observable<ServiceSession?> Session { get; } = new();

    public Observable<long> AuthCredentialsDeviceId { get; } = new();

    public Observable<GuildSessionStart?> GuildInfo { get; } = new();

    public string AppVersion => Device.ApplicationVersion;

    public ServicesCommonPackageBase ServicesCommon => Qdk.Get<ServicesCommonPackageBase>();

    public NetPackageBase Net => Qdk.Get<NetPackageBase>();

    public WebClientBase WebClient => Qdk.Get<WebClientBase>();

    public StoragePackageBase Storage => Qdk.Get<StoragePackageBase>();

    public IdentityPackageBase Identity => Qdk.Get<IdentityPackageBase>();

    public AuthenticationPackageBase Authentication => Qdk.Get<AuthenticationPackageBase>();

    public ApplicationLifecycle ApplicationLifecycle => Qdk.Get<ApplicationLifecycle>();

    public ThreadDispatcherBase ThreadDispatcher => Qdk.Get<ThreadDispatcherBase>();

    public DeviceInformation DeviceInformation => Qdk.Get<DeviceInformation>();

    public AnalyticsPackageBase Analytics => Qdk.Get<AnalyticsPackageBase>();

    public InAppPurchasePackageBase Payments => Qdk.Get<InAppPurchasePackageBase>();

    public TrackPackageBase? Track => Qdk.Get<TrackPackageBase?>();

    public QTrackPackageBase QTrackPackage => Qdk.Get<QTrackPackageBase>();

    public LogPackageBase? SplunkLog => Qdk.Get<LogPackageBase?>();

    public LeaderboardPackageBase Leaderboard => Qdk.Get<LeaderboardPackageBase>();

    public GuildsPackageBase Guilds => Qdk.Get<GuildsPackageBase>();

    public MessagingPackageBase? Messaging => Qdk.Get<MessagingPackageBase?>();

    public ConversationPackageBase Conversation => Qdk.Get<ConversationPackageBase>();

    public FinderPackageBase Finder => Qdk.Get<FinderPackageBase>();

    public CsReportPackageBase CSReport => Qdk.Get<CsReportPackageBase>();

    /// <summary>Null while offline: a name that nobody can judge shall not keep the game waiting.</summary>
    public ProfanityFilterPackageBase? ProfanityFilter => Net.NetStatus.IsOnline ? Qdk.Get<ProfanityFilterPackageBase>() : null;

    public VantlePackageBase Vantle => Qdk.Get<VantlePackageBase>();

    public UATrackerBase UserAcquisitionTracker => Qdk.Get<UATrackerBase>();

    /// <summary>Only the game server checks receipts.</summary>
    public PaymentsValidationPackageBase? PaymentsValidation => null;

    /// <summary>No link leads anywhere in the game yet.</summary>
    public void HandleDeeplink(string uriData) => Log<ClientPackages>.Info("ClientPackages.HandleDeeplink: {0}", uriData);
}
