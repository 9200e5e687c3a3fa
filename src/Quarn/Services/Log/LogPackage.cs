using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>The whole client of the remote log, put together. It needs no container.</summary>
public sealed class LogPackage(
    ServiceClientBase serviceClient,
    NetStatusBase netStatus,
    IHeartBeat heartBeat,
    ThreadDispatcherBase mainThreadDispatcher,
    TrackingConsent consent,
    LogSettings settings,
    PreferencesBase? prefs = null) : LogPackageBase
{
    /// <summary>In the settings' folder.</summary>
    public const string Folder = "logCalls";

    public override LogServiceBase Service { get; } = new BatchedLogService(
        new LogService(serviceClient),
        serviceClient,
        netStatus,
        heartBeat,
        settings,
        JobJournal<LogEntry>.MakeStorage(
            mainThreadDispatcher, Path.Combine(settings.StoragePath, Folder), "logCalls", "LogCalls", settings.LogBatcherSettings, new LogJobSerializer()),
        consent,
        prefs);

    public override BatcherSettings LogBatcherSettings => settings.LogBatcherSettings;

    public override BatcherSettings PerformanceBatcherSettings => settings.PerformanceBatcherSettings;

    protected override void Dispose(bool disposing) => Service.Dispose();
}
