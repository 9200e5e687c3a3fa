/*
 * Keeps the set Features in step with what finished lessons and project progress grant. Each
 * change of the data, the lessons or the progress works out all granted names again, and
 * SynchronizeFeatures applies only the difference from featureStrings, the names of the last pass.
 * Features can thus be observed for real changes, and entries that others put there stay unless a
 * grant of that name ends.
 */
namespace Spirefold;

/// <summary>The features that finished lessons and reached projects have unlocked, for all who ask often or want to hear of new ones.</summary>
public sealed class FeatureMonitoringSystem : IDisposable
{
    private readonly IProtoDatabase protoDB;
    private readonly PlayerBlob blob;

    /// <summary>What grants name. Features that were unlocked for this run alone are not among them, and so outlive them.</summary>
    private readonly HashSet<string> featureStrings = [];
    private bool isDisposed;

    public FeatureMonitoringSystem(IProtoDatabase protoDB, PlayerBlob blob)
    {
        this.protoDB = protoDB;
        this.blob = blob;
        protoDB.IsLoaded.Changed += SynchronizeFeatures;
        blob.CompletedFTUEs.CollectionModified += SynchronizeFeatures;
        blob.ProjectScheduleProgress.CollectionModified += SynchronizeFeatures;
        // The handler uses neither argument; this first call fills the set before anyone can ask.
        SynchronizeFeatures(null, null);
    }

    public static FeatureMonitoringSystem Instance => ModelRoot.Instance.FeatureMonitoringSystem;

    public ObservableHashSet<ProtoFeature> Features { get; } = [];

    public bool IsFeatureUnlocked(ProtoFeature feature) => Features.Contains(feature);

    /// <summary>Whether the player may earn a currency already. Other items of a city are always there.</summary>
    public bool IsItemUnlocked(string? itemId) =>
        !string.IsNullOrEmpty(itemId)
        && (protoDB.GetDataByTypeAndId<ProtoCurrency>(itemId) is { } currency
            ? IsFeatureUnlocked(currency.UnlockFeature)
            : protoDB.GetDataByTypeAndId<ProtoCityItem>(itemId) is not null);

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            protoDB.IsLoaded.Changed -= SynchronizeFeatures;
            blob.CompletedFTUEs.CollectionModified -= SynchronizeFeatures;
            blob.ProjectScheduleProgress.CollectionModified -= SynchronizeFeatures;
        }
    }

    private void SynchronizeFeatures(object? sender, EventArgs? args)
    {
        var granted = GetGrantedFeatures().ToHashSet();
        // The filter also records: Add is true only for names not yet known. With None and A known
        // and None and B granted, B is added here and A is removed below.
        foreach (var name in granted.Where(featureStrings.Add))
        {
            // A name that is no ProtoFeature is remembered all the same, but changes nothing in
            // Features.
            if (Enum.TryParse<ProtoFeature>(name, ignoreCase: true, out var feature))
            {
                Features.Add(feature);
            }
        }

        // Copied, because the loop removes from the set that the query reads.
        foreach (var name in featureStrings.Except(granted).ToArray())
        {
            featureStrings.Remove(name);
            if (Enum.TryParse<ProtoFeature>(name, ignoreCase: true, out var feature))
            {
                Features.Remove(feature);
            }
        }
    }

    private IEnumerable<string> GetGrantedFeatures()
    {
        var lessons = blob.CompletedFTUEs.Select(id => protoDB.GetDataByTypeAndId<ProtoFTUE>(id)?.RewardGrants);
        // Only as many choices as the schedule's progress count: a value of 2 takes the first two.
        // Unknown schedules and projects grant nothing.
        var projects = blob.ProjectScheduleProgress
            .SelectMany(s => (protoDB.GetDataByTypeAndId<ProtoProjectSchedule>(s.Key)?.ProjectChoices).EmptyIfNull().Take(s.Value))
            .Select(c => protoDB.GetDataByTypeAndId<ProtoProject>(c.Project ?? "")?.RewardGrants);
        return lessons.Concat(projects)
            .SelectMany(g => GrantHelper.GetGrantEntriesByGrantType(protoDB, g.EmptyIfNull(), ProtoGrantItemType.Feature))
            .Select(static g => g.Id!)
            .Prepend(nameof(ProtoFeature.None));
    }
}
