/*
 * Takes each call of UATrackerBase and does nothing with it, so that callers need no check for a
 * missing tracker. The methods that answer return true, which in the base class's terms means that
 * nobody was left untold. No state is kept, so calls may come in any order, even after Dispose.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Metrics.UserAcquisition;

using Parameters = IEnumerable<KeyValuePair<string, string>>;

/// <summary>For a program that has no advertisers to tell.</summary>
public sealed class StubUATracker : UATrackerBase
{
    /// <summary>
    /// Neither event is raised here, so the empty accessors drop the handler and its owner is not
    /// kept alive.
    /// </summary>
    public override event EventHandler<UATrackEventInfo>? UATrackEventStarted { add { } remove { } }

    public override event EventHandler<UATrackEventInfo>? UATrackEventEnded { add { } remove { } }

    public override void Dispose()
    {
    }

    public override void StartTrackingSession(SessionStartSettings settings)
    {
    }

    public override bool OnApplicationPaused() => true;

    public override bool OnApplicationResumed() => true;

    public override bool OnFTUECompleted() => true;

    public override bool OnRegistration(Snid snid) => true;

    public override bool OnLeveledUp(string level) => true;

    public override bool OnGameUpdated() => true;

    public override bool OnTutorialCompleted(string? tutorialIdentifier) => true;

    public override bool TrackPurchase(string? currencyCode, double revenue, TransactionInfo? transactionInfo) => true;

    public override bool TrackPurchase(string transactionId) => true;

    public override bool TrackCustomEvent(string eventName, string? currencyCode, double revenue, TransactionInfo? transactionInfo, Parameters? parameters) => true;

    /// <summary>
    /// True even for a null name, which UATracker would refuse.
    /// </summary>
    public override bool HasEventDefinition(string? eventName) => true;

    public override void Disable()
    {
    }
}
