namespace Quarn.Metrics.QTrack;

/// <summary>Records of fixed schemas, as the rest of the program reports them.</summary>
public abstract class QTrackPackageBase
{
    public abstract QTrackTermsOfService TermsOfService { get; }
}

/// <summary>Reports what players do with the terms of service.</summary>
public abstract class QTrackTermsOfService
{
    /// <param name="action">"view" or "accept".</param>
    public abstract void LogEvent(string action);
}
