namespace Quarn.Qdk.Services.Track;

/// <summary>
/// The random numbers by which the tracking service puts the events of one run together. The cold one is made once, when somebody first asks;
/// the current one changes with every refresh.
/// </summary>
public abstract class TrackAppLoadIdProviderBase
{
    /// <param name="trackService">Sends what belongs to a new id.</param>
    public abstract long? CurrentAppLoadId(TrackServiceBase trackService);

    /// <inheritdoc cref="CurrentAppLoadId"/>
    public abstract long? ColdAppLoadId(TrackServiceBase trackService);

    /// <param name="trackService">Sends what belongs to a new id.</param>
    /// <param name="action">What made the caller ask.</param>
    /// <param name="analyticsTriggered">Whether the caller is the analytics service.</param>
    public abstract long? InitializeAppLoadId(TrackServiceBase trackService, string? action, bool analyticsTriggered);

    /// <inheritdoc cref="InitializeAppLoadId"/>
    public abstract long? RefreshAppLoadId(TrackServiceBase trackService, string? action, bool analyticsTriggered);
}
