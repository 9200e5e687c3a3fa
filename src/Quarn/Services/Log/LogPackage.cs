using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>The whole client of the remote log, put together. It needs no container.</summary>
public sealed class LogPackage : LogPackageBase
{
    /// <summary>In the settings' folder. Entries wait there for their batch.</summary>
    public const string Folder = "logCalls";

    /// <summary>Beside it. Entries wait there for a player who signs in.</summary>
    public const string QueueFolder = "queuedCalls";

    private readonly LogSettings settings;

    public LogPackage(
        ServiceClientBase serviceClient,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        ThreadDispatcherBase mainThreadDispatcher,
        TrackingConsent consent,
        LogSettings settings,
        PreferencesBase? prefs = null)
    {
        this.settings = settings;

        // Of both folders, so that an entry is in the one before it leaves the other.
        var fileWork = new SingleThreadDispatcher(int.MaxValue);
        var queueStorage = MakeStorage(QueueFolder);
        Service = new BatchedLogService(
            new LogService(serviceClient, queueStorage, consent), netStatus, heartBeat, settings, MakeStorage(Folder), queueStorage, consent, prefs);

        FileJobStorage<LogEntry> MakeStorage(string folder) => JobJournal<LogEntry>.MakeStorage(
            mainThreadDispatcher, Path.Combine(settings.StoragePath, folder), "logCalls", "LogCalls", settings.LogBatcherSettings, new LogJobSerializer(), fileWork);
    }

    public override LogServiceBase Service { get; }

    public override BatcherSettings LogBatcherSettings => settings.LogBatcherSettings;

    public override BatcherSettings PerformanceBatcherSettings => settings.PerformanceBatcherSettings;

    protected override void Dispose(bool disposing) => Service.Dispose();
}
