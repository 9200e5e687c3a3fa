using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

public sealed record QTrackSettings(string AppId, string AppVersion);

/// <summary>What the modules of the package know together.</summary>
public sealed class QTrackSharedState(
    QTrackSettings settings, TrackServiceBase trackService, PreferencesBase preferences, ServicesCommonPackageBase servicesCommon, TrackingConsent consent)
{
    public QTrackSettings Settings { get; } = settings;

    public TrackServiceBase TrackService { get; } = trackService;

    public PreferencesBase Preferences { get; } = preferences;

    public ServicesCommonPackageBase ServicesCommon { get; } = servicesCommon;

    public TrackingConsent Consent { get; } = consent;

    /// <summary>Between the program's start and its end. Nothing is taken at other times.</summary>
    public bool HasStarted { get; set; }
}
