namespace Quarn.Metrics.UserAcquisition;

/// <summary>Tells advertisers which installs they have brought.</summary>
public abstract class UATrackerBase
{
    /// <summary>Something of the game's own that an install has led to.</summary>
    public abstract void TrackCustomEvent(string name, IReadOnlyDictionary<string, string> parameters);
}
