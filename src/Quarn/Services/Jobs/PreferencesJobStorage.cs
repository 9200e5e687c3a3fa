using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Core.Util.Storage;

/// <summary>Names the logger of the preferences job storages.</summary>
public sealed class PreferencesJobStorageLog;

/// <summary>One preference for each batch, with a line for each job. Everything happens within the calls.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class PreferencesJobStorage<T>(
    PreferencesBase prefs, BatcherSettings batcherSettings, string prefsPrefix, IJobSerializer<T> serializer) : IBatchedJobStorage<T>
{
    private readonly string maxBatchIdKey = prefsPrefix + "MaxBatchId";
    private int currentBatchId;
    private bool initialized;

    public event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    /// <summary>Preferences do not tell a full device.</summary>
    public event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage
    {
        add { }
        remove { }
    }

    public bool IsDisposed { get; private set; }

    /// <summary>Beyond this number the oldest job of a batch makes room.</summary>
    public int MaxCallsPerBatch { get; set; } = 100;

    /// <summary>Whether each change is written to the device at once.</summary>
    public bool SavePreferences { get; set; } = true;

    /// <summary>Needs a subscriber of <see cref="OnJobLoaded"/>.</summary>
    public void Init()
    {
        if (!Preconditions.True(!initialized && !IsDisposed, "!initialized && !disposed") || !Preconditions.NotNull(OnJobLoaded, "OnJobLoaded"))
        {
            return;
        }

        initialized = true;

        // Whoever takes a job may store it again at once, so the batches are emptied before the first one is handed over.
        var maxBatchId = prefs.GetInt(maxBatchIdKey, batcherSettings.MaxConcurrentBatches);
        var lines = Enumerable.Range(0, maxBatchId + 1).SelectMany(TakeBatch).ToList();
        lines.ForEach(Load);
    }

    public void Store(T job)
    {
        if (!Preconditions.True(!EqualityComparer<T>.Default.Equals(job, default), "!job.Equals(default(TJob))") || !IsUsable(nameof(Store)))
        {
            return;
        }

        try
        {
            Append(serializer.Serialize(job));
            Save();
        }
        catch (Exception exception)
        {
            Log<PreferencesJobStorageLog>.Error(exception, "Error saving job to preferences: {0}", job);
        }
    }

    public int BeginBatch()
    {
        if (!IsUsable(nameof(BeginBatch)))
        {
            return 0;
        }

        var begun = currentBatchId;
        currentBatchId = begun < batcherSettings.MaxConcurrentBatches ? begun + 1 : 0;

        // With a count of 0 the first job replaces what the key still holds.
        prefs.DeleteKey(CountKeyOf(currentBatchId));
        return begun;
    }

    public void EndBatch(int batchId)
    {
        if (!IsUsable(nameof(EndBatch)))
        {
            return;
        }

        try
        {
            prefs.DeleteKey(KeyOf(batchId));
            prefs.DeleteKey(CountKeyOf(batchId));
            Save();
        }
        catch (Exception exception)
        {
            Log<PreferencesJobStorageLog>.Error(exception, "Error deleting batch ID {0}.", batchId);
        }
    }

    public void Dispose()
    {
        if (!IsDisposed)
        {
            IsDisposed = true;
            Save();
        }
    }

    private string KeyOf(int batchId) => $"{prefsPrefix}{batchId}";

    private string CountKeyOf(int batchId) => $"{prefsPrefix}{batchId}-cnt";

    private bool IsUsable(string operation) => Preconditions.True(initialized && !IsDisposed, operation + ": initialized && !disposed");

    private void Save()
    {
        if (SavePreferences)
        {
            prefs.Save();
        }
    }

    private string[] TakeBatch(int batchId)
    {
        var lines = prefs.GetString(KeyOf(batchId), "").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        prefs.DeleteKey(KeyOf(batchId));
        prefs.DeleteKey(CountKeyOf(batchId));
        return lines;
    }

    private void Load(string line)
    {
        try
        {
            if (JobLine.Read(line, serializer) is { } job)
            {
                OnJobLoaded?.Invoke(this, new JobEventArgs<T>(job));
            }
        }
        catch (Exception exception)
        {
            Log<PreferencesJobStorageLog>.Error(exception, "Error deserializing job from preferences.  String: {0}", line);
        }
    }

    private void Append(string? line)
    {
        var (key, countKey) = (KeyOf(currentBatchId), CountKeyOf(currentBatchId));
        var count = prefs.GetInt(countKey, 0);
        var stored = count == 0 ? null : prefs.GetString(key, "");
        if (count >= MaxCallsPerBatch && stored is not null)
        {
            stored = stored.IndexOf('\n') is var end and >= 0 ? stored[(end + 1)..] : "";
        }

        prefs.SetString(key, stored is null ? line ?? "" : $"{stored}\n{line}");
        prefs.SetInt(countKey, count + 1);
        if (prefs.GetInt(maxBatchIdKey, 0) < currentBatchId)
        {
            prefs.SetInt(maxBatchIdKey, currentBatchId);
        }
    }
}
