using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Begins the lessons of the game data when their time has come. One that can't begin yet waits for the first thing that it lacks, and is
/// looked at again when that comes.
/// </summary>
public sealed partial class FTUESystem : IDisposable
{
    private readonly Dictionary<Missing, List<ProtoFTUE>> waiting = [];
    private bool disposedValue;

    public FTUESystem(IProtoDatabase protoDB)
    {
        ProtoDB = protoDB;
        Subscribe();
        RebucketEverything();
    }

    /// <summary>Lessons are switched off: the one that runs ends at once.</summary>
    public event Action? OnFTUEStopped;

    /// <summary>The player knows the lesson that runs, and passes it over.</summary>
    public event Action? OnFTUESkipped;

    /// <summary>The lesson with that id begins anew.</summary>
    public event Action<string>? OnFTUEReset;

    /// <summary>In the order in which developers are told of them.</summary>
    private enum Need
    {
        Level,
        State,
        Parent,
        Feature,
        Job,
        Tile,
    }

    public static FTUESystem Instance => ModelRoot.Instance.FTUESystem;

    /// <summary>On this device every lesson is passed over.</summary>
    public static bool IsFTUEDisabled
    {
        get => PlayerPrefsManager.FTUEDisabled == true;
        set
        {
            if (PlayerPrefsManager.FTUEDisabled != value)
            {
                PlayerPrefsManager.FTUEDisabled = value;
            }
        }
    }

    public IProtoDatabase ProtoDB { get; }

    public bool Running
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            if (!value)
            {
                OnFTUEStopped?.Invoke();
            }

            RebucketEverything();
        }
    }

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    public void Dispose()
    {
        if (!disposedValue)
        {
            disposedValue = true;
            Unsubscribe();
        }
    }

    public void SkipActiveFTUE() => OnFTUESkipped?.Invoke();

    /// <summary>For developers: without their rights the player keeps what was learned, and only a running lesson begins anew.</summary>
    public void ResetFTUE(string ftueId)
    {
        takenBack.Remove(ftueId);
        _ = ModelRoot.Instance.TransactionProcessor.CommitAsync(new CheatResetFTUEs(ftueId, allFTUEs: false));
        OnFTUEReset?.Invoke(ftueId);
    }

    public void TryStart(ProtoFTUE? ftue)
    {
        if (!CheckCriteriaAndBucket(ftue))
        {
            FTUEController.Show(ftue!);
        }
    }

    /// <summary>True when the lesson can't begin now. Unless it never can, it waits for what it lacks.</summary>
    public bool CheckCriteriaAndBucket(ProtoFTUE? ftue)
    {
        if (ftue is null || !CanEverStart(ftue))
        {
            return true;
        }

        if (FindMissing(ftue) is { } missing)
        {
            if (!waiting.TryGetValue(missing, out var lessons))
            {
                waiting[missing] = lessons = [];
            }

            lessons.Add(ftue);
            return true;
        }

        return !GameComponent.Instance.DLCStartupComplete.Value;
    }

    /// <summary>For developers: what a lesson waits for; null when it doesn't.</summary>
    public string? GetBucketReason(ProtoFTUE ftue) => waiting
        .Where(w => w.Value.Contains(ftue))
        .OrderBy(static w => w.Key.Need)
        .Select(static w => w.Key switch
        {
            { Need: Need.Level, Level: var level } => $"Waiting on Level {level}",
            { Need: Need.State, Key: var key } => $"Waiting on {key} state",
            { Need: Need.Parent, Key: var key } => $"Waiting on {key} to complete",
            { Need: Need.Feature, Key: var key } => $"Waiting on {key} feature",
            { Need: Need.Job, Key: var key } => $"Waiting on {key} idea",
            { Key: var key } => $"Waiting on placing {key}",
        })
        .FirstOrDefault();

    private bool CanEverStart(ProtoFTUE ftue) =>
        Running
        && ftue.startState is not (null or "" or ProtoFTUE.kStartState_None)
        && !Player.CompletedFTUEs.Contains(ftue.id)
        && (string.IsNullOrEmpty(ftue.xor) || !Player.CompletedFTUEs.Any(id => ProtoDB.GetDataByTypeAndId<ProtoFTUE>(id)?.xor == ftue.xor));

    private Missing? FindMissing(ProtoFTUE ftue)
    {
        if (!string.IsNullOrEmpty(ftue.spawnsFrom) && !Player.CompletedFTUEs.Contains(ftue.spawnsFrom))
        {
            return new(Need.Parent, ftue.spawnsFrom);
        }

        if (ftue.startLevel > 0 && CityScoreMonitoringSystem.Instance.CityScore.Value < ftue.startLevel)
        {
            return new(Need.Level, "", ftue.startLevel);
        }

        if (!GrantHelper.IsFeatureUnlocked(Player, ftue.feature))
        {
            return new(Need.Feature, ftue.feature.ToString());
        }

        if (!string.IsNullOrEmpty(ftue.job) && ProtoDB.GetDataByTypeAndId<ProtoProject>(ftue.job)?.IsUnlocked(Player) != true)
        {
            return new(Need.Job, ftue.job);
        }

        if (ftue.startState != ProtoFTUE.kStartState_Any && ftue.startState != CurrentState)
        {
            return new(Need.State, ftue.startState!);
        }

        return !string.IsNullOrEmpty(ftue.building) && GameboardModel.Instance.GetTilesById(ftue.building) is not { Count: > 0 }
            ? new(Need.Tile, ftue.building)
            : null;
    }

    /// <summary>What a lesson may wait for.</summary>
    /// <param name="Need">Of which kind.</param>
    /// <param name="Key">Its name.</param>
    /// <param name="Level">The city score, for that kind alone.</param>
    private readonly record struct Missing(Need Need, string Key, int Level = 0);
}
