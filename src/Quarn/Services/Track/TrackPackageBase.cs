namespace Quarn.Qdk.Services.Track;

/// <summary>The tracking client, as the rest of the program reaches it.</summary>
public abstract class TrackPackageBase
{
    public abstract TrackServiceBase Service { get; }

    /// <summary>Sends what it is told together, a little later.</summary>
    public abstract BatchedTrackServiceBase BatchedService { get; }

    /// <summary>Sends each call by itself, at once.</summary>
    public abstract TrackServiceBase RawService { get; }

    public abstract TrackHooksBase TrackHooks { get; }

    public abstract TrackAppTransparencyProviderBase AppTransparencyProvider { get; }
}
