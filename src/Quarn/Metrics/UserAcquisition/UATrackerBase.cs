namespace Quarn.Metrics.UserAcquisition;

/// <summary>Tells advertisers which installs they have brought.</summary>
public abstract class UATrackerBase;
