using System.Globalization;
using Quarn.Authentication;
using Quarn.Content.QLocalization;
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Game.CrashReporting;
using Quarn.Payments.IAP;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.CsReport;
using Quarn.Qdk.Services.Finder;
using Quarn.Qdk.Services.Guilds;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Leaderboards;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.ProfanityFilter;
using Quarn.Qdk.Services.Storage;
using Quarn.Qdk.Services.Track;
using Quarn.Qdk.Services.Vantle;
using Spirefold.Engine;
using Container = Quarn.Core.Qdk;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

namespace Spirefold;

public sealed partial class ClientPackages
{
    private const string DefaultLocaleCode = "en_US";

    /// <param name="facebookWrapper">The social network that players may sign in with.</param>
    public ClientPackages(FacebookWrapper facebookWrapper)
    {
        Current.Value = this;

        // Also after a start that fails further below.
        Host.AtEnd(crashes.Dispose);
        CrashReporter = new CrashReporterLogging(crashes);
        KvCrashReportingManager.Init(CrashReporter);
        Qdk = ConstructQdk(facebookWrapper);
        Qdk.Get<LogServiceAppender>().AddEntryModifier(new SplunkAppenderVersionInserter());
        serviceClient = ServicesCommon.Client;
        ServicesCommon.Client.WaitForReady().CallbackOrLogErrors(
            Log<ClientPackages>.Instance, "Faulted while waiting for services available.", _ => AuthenticationAcquiredSession());
        Localization = new LocalizationPackage(new LocalizationSettings(), QLocAssetLoader.FindResource, KvAssetManager.GetLocaleFiles);
        Qids = new QidsService(serviceClient);
        PlayerId = new PlayerIdService(serviceClient, ServicesCommon.Settings);
        RegisterLocales();
        Host.AtEnd(static () => CultureInfo.DefaultThreadCurrentCulture = null);
        ReloadLocaleStrings();
    }

    public void RegisterLocales() => Localization.LocaleSelector.RegisterLocale(new Locale(DefaultLocaleCode));

    public Locale GetCurrentLocale() => Localization.LocaleSelector.GetLocale(DefaultLocaleCode) ?? Localization.LocaleSelector.DefaultLocale;

    /// <summary>After the string tables have changed.</summary>
    public void ReloadLocaleStrings()
    {
        var locale = GetCurrentLocale();
        if (!Localization.Translator.ReloadStrings(locale).IsSuccessful)
        {
            var standBy = Localization.LocaleSelector.DefaultLocale;
            Log<ClientPackages>.Warn("Unable to load {0}.  Falling back to {1}", locale.Code, standBy.Code);
            locale = standBy;
            Localization.Translator.ReloadStrings(locale).DiscardErrors();
        }

        LocDataHasBeenLoaded.Value = true;
        Localization.LocaleSelector.ChangeLocale(locale.Code);

        // Numbers are written as the texts around them are, whatever the region of the computer: 43.590 beside 32.8K would be a riddle.
        CultureInfo.DefaultThreadCurrentCulture = locale.Culture;
    }

    private static Container ConstructQdk(FacebookWrapper facebookWrapper)
    {
        var builder = new Container.Builder(new QdkSettings(QuarnConstants.AppId, Device.ApplicationVersion));
        builder.Register<QdkDependencyAuthentication>();
        builder.Register<QdkDependencyAuthenticationCaptchaEngine>();
        builder.Register<QdkDependencyAuthenticationFacebookEngine>();
        builder.Register<QdkDependencyCoreUtilEngine>();
        builder.Register<QdkDependencyCoreNetEngine>();
        builder.Register<QdkDependencyServicesStorage>();
        builder.Register<QdkDependencyServicesFinder>();
        builder.Register<QdkDependencyServicesLeaderboards>();
        builder.Register<QdkDependencyServicesCsReport>();
        builder.Register<QdkDependencyServicesProfanityFilter>();
        builder.Register<QdkDependencyServicesGuildsVantle>();
        builder.Register<QdkDependencyServicesConversationVantle>();
        builder.AddDecorator<NetStatusBase>(static (qdk, status) => new VantleNetStatus(
            qdk.Get<VantleClientBase>(), status, qdk.Get<ThreadDispatcherBase>()));
        builder.Set(new AuthenticationFlowSettings.Builder(new AuthFlowCallbacks())
        {
            // Nobody's city changes without a question.
            HandleFrictionlessRecovery = static _ => Task.FromResult(FrictionlessRecoveryChoice.Cancel),
            DisableSso = true,
        }.Build());
        builder.Set(new LoginChannelFacebookSettings(QuarnConstants.FacebookAppId, ["public_profile", "email", "user_friends"], facebookWrapper));
        builder.SetFactory<AccountStoreBase>(static qdk => new AccountStorePreferences(
            new AccountPreferences(AccountPreferences.Folder, new DeviceFileSystem(), qdk.Get<PreferencesBase>()), qdk.Get<QdkSettings>().AppId));
        builder.Set(new TrackingConsent());
        builder.Register<QdkDependencyServicesTrack>();
        builder.Register<QdkDependencyServicesLog>();
        RegisterMetrics(builder);
        builder.SetFactory(static qdk => new LogSettings
        {
            SplunkLoggingEnabled = true,
            SplunkLoggingMatchPattern = null,
            StoragePath = qdk.Get<DeviceInformation>().PersistentDataPath,
        });
        builder.Set<InAppPurchasePackageBase>(new InAppPurchasePackageNone());
        if (PurchaseSimulator.IsOn)
        {
            PurchaseSimulator.Register(builder);
        }

        if (!ServiceAddress.IsConfigured)
        {
            LocalHome.Instance.Services.Register(builder);
        }

        return builder.Build(validateDependencyUnions: false);
    }
}
