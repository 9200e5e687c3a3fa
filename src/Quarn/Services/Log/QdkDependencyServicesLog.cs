/*
 * Wires the remote log into the container. Factories build the settings, the log package, its
 * service and an appender from what the container supplies. A decorator then takes the appender
 * and, when the settings enable it, registers it with the static Config, adds the rule that routes
 * messages to it, and leaves the undoing for disposal.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>The remote log. It does nothing before the <see cref="TrackingConsent"/> is given.</summary>
public sealed class QdkDependencyServicesLog : Core.Qdk.Dependency<QdkDependencyCoreUtilEngine, QdkDependencyServicesCommon>
{
    private const string AppenderKey = "splunk";

    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk => new LogSettings { StoragePath = qdk.Get<DeviceInformation>().PersistentDataPath });
        qdkBuilder.SetFactory<LogPackageBase?>(static qdk => new LogPackage(
            qdk.Get<ServiceClientBase>(),
            qdk.Get<NetStatusBase>(),
            qdk.Get<IHeartBeat>(),
            qdk.Get<ThreadDispatcherBase>(),
            qdk.Get<TrackingConsent>(),
            qdk.Get<LogSettings>()));
        qdkBuilder.SetFactory<LogServiceBase>(static qdk => qdk.Get<LogPackageBase>().Service);
        qdkBuilder.SetFactory(static qdk => new LogServiceAppender(
            new LogSampler(qdk.Get<LogSettings>().SplunkLoggingSampleRate, sampleByUser: false),
            qdk.Get<LogServiceBase>(),
            qdk.Get<DeviceInformation>()));
        qdkBuilder.AddDecorator<LogServiceAppender>(RegisterAppender);
    }

    private static LogServiceAppender RegisterAppender(Core.Qdk.Initializer qdk, LogServiceAppender appender)
    {
        var settings = qdk.Get<LogSettings>();
        if (!settings.SplunkLoggingEnabled)
        {
            return appender;
        }

        // The appender must be known under its key before a rule names that key. Disposal runs in
        // reverse, rule first and appender second, so the rule doesn't outlive what it points to.
        Config.RegisterAppender(AppenderKey, appender);
        var rule = settings.SplunkLoggingMatchPattern is { } pattern
            ? new Config.LogConfig(true, settings.SplunkLoggingLevel, pattern, [AppenderKey], playerIds: null, safeMode: true)
            : null;
        Config.Current.AddLogConfig(rule);
        // The closure holds the same rule object that was added, so the removal gets that very
        // reference and not an equal copy.
        qdk.OnDispose<LogServiceAppender>(() =>
        {
            Config.Current.RemoveLogConfig(rule);
            Config.UnRegisterAppender(AppenderKey);
        });
        return appender;
    }
}
