using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Notices when the last start never got through. Then the content is no longer trusted: every file is compared with its digest before it is used.
/// </summary>
public sealed class EmergencyCrashRecoverySystem : IDisposable
{
    /// <summary>More unfinished starts than this, and files are checked.</summary>
    public const int kConsistencyCheckingThreshold = 1;

    /// <summary>From here on the player is told that something is being looked into.</summary>
    public const int kCriticalFixesCheckingThreshold = 4;

    public const string CounterFile = "crashCount.bin";

    private readonly BrindleMatchDlcConfig config;
    private readonly CrashCounter crashCounter;
    private readonly OneShotCallbackWhenTrue watcher;
    private readonly OneShotCallbackWhenTrue blockLoadWatcher;

    public EmergencyCrashRecoverySystem(BrindleMatchDlcConfig config)
    {
        this.config = config;
        crashCounter = new CrashCounter(new FileRef(config.PersistentDataFileSystem!, CounterFile));
        Track("DLC_checkpoint", "start", 1);
        watcher = new OneShotCallbackWhenTrue(config.StartupComplete, OnGameDidLoad);
        blockLoadWatcher = new OneShotCallbackWhenTrue(config.StartupBlocked, EndWatch);
    }

    /// <summary>Counts this start. True when the player should hear that the content is being checked.</summary>
    public bool CheckForTooManyCrashes()
    {
        if (!TryCount(out var count))
        {
            // Without a count, a damaged file could end every start in the same way.
            config.PipelineFactory!.SkipVerifyIfSizeMatches = false;
            return false;
        }

        if (count <= kConsistencyCheckingThreshold)
        {
            return false;
        }

        Track("DLC_detected_crash", "", count);
        config.Logger.Warn("We've crashed at least once at startup so SkipVerifyIfSizeMatches is being set to false.");
        config.PipelineFactory!.SkipVerifyIfSizeMatches = false;
        KvDebugLog.SplunkLog($"TechnicalDifficulties; level={count}", KvDebugLog.ErrorType.GameEngine);
        return count >= kCriticalFixesCheckingThreshold;
    }

    public void Dispose()
    {
        watcher.Dispose();
        blockLoadWatcher.Dispose();
    }

    private bool TryCount(out int count)
    {
        try
        {
            count = crashCounter.Increment();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            config.Logger.Warn("Unfinished starts can't be counted: {0}", exception.Message);
            KvCrashReportingManager.LogHandledException(exception);
            count = 0;
            return false;
        }
    }

    private void OnGameDidLoad()
    {
        Track("DLC_checkpoint", "complete", 1);
        EndWatch();
    }

    private void EndWatch()
    {
        // Null while a flag that was set already calls from within the constructor.
        watcher?.Dispose();
        blockLoadWatcher?.Dispose();
        try
        {
            crashCounter.Clear();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            config.Logger.Warn("The count of unfinished starts could not be cleared: {0}", exception.Message);
            KvCrashReportingManager.LogHandledException(exception);
        }
    }

    private void Track(string kingdom, string phylum, int value) =>
        config.TrackStat?.Invoke("performance", kingdom, phylum, Device.Model, Device.OperatingSystem, Device.ApplicationVersion, value);
}
