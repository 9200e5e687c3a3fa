using Quarn.Qdk.Services.Common;

namespace Quarn.Metrics.UserAcquisition;

using Parameters = IEnumerable<KeyValuePair<string, string>>;

/// <summary>A purchase, as its store knows it.</summary>
public sealed record TransactionInfo(
    string? TransactionId,
    string? ReceiptData,
    string? ReceiptSignature,
    string? ProductId = null,
    string? ItemSku = null,
    string? DeveloperPayload = null,
    string? PurchaseToken = null);

/// <summary>Something that an install has led to.</summary>
public sealed record UAEventParams(
    string EventName, string? CurrencyCode = null, double Revenue = 0, TransactionInfo? TransactionInfo = null, Parameters? Parameters = null);

/// <param name="EventName">Null at the end of an event.</param>
/// <param name="UserData">The player's account.</param>
/// <param name="Guid">The same at an event's beginning and end.</param>
public sealed record UATrackEventInfo(string? EventName, string? UserData, string Guid, bool Success = false, string? ErrorMessage = null);

/// <summary>Tells advertisers which installs they have brought. False means that somebody was not told; the log says why.</summary>
public abstract class UATrackerBase : IDisposable
{
    public abstract event EventHandler<UATrackEventInfo>? UATrackEventStarted;

    public abstract event EventHandler<UATrackEventInfo>? UATrackEventEnded;

    public abstract void Dispose();

    public abstract void StartTrackingSession(SessionStartSettings settings);

    public abstract bool OnApplicationPaused();

    public abstract bool OnApplicationResumed();

    public abstract bool OnFTUECompleted();

    public abstract bool OnRegistration(Snid snid);

    public abstract bool OnLeveledUp(string level);

    public abstract bool OnGameUpdated();

    public abstract bool OnTutorialCompleted(string? tutorialIdentifier);

    public abstract bool TrackPurchase(string? currencyCode, double revenue, TransactionInfo? transactionInfo);

    /// <summary>Without its price.</summary>
    public abstract bool TrackPurchase(string transactionId);

    /// <summary>Something of the game's own.</summary>
    public abstract bool TrackCustomEvent(string eventName, string? currencyCode, double revenue, TransactionInfo? transactionInfo, Parameters? parameters);

    public bool TrackCustomEvent(string eventName, Parameters? parameters) => TrackCustomEvent(eventName, null, 0, null, parameters);

    public abstract bool HasEventDefinition(string? eventName);

    public abstract void Disable();
}

/// <summary>One way to tell advertisers.</summary>
public abstract class TrackerStrategyBase : IDisposable
{
    public EventHandler<UATrackEventInfo>? OnTrackEventStarted { get; set; }

    public EventHandler<UATrackEventInfo>? OnTrackEventEnded { get; set; }

    public bool IsTrackingEnabled { get; protected set; }

    protected SessionStartSettings? TrackingSessionSettings { get; set; }

    public abstract void Dispose();

    public abstract bool StartTrackingSession(SessionStartSettings settings);

    public abstract bool TrackEvent(UAEventParams happened);

    public abstract bool HasCustomEventDefinition(string? eventName);

    public virtual void OnApplicationPaused()
    {
    }

    public virtual void OnApplicationResumed()
    {
    }

    public virtual void Disable()
    {
    }
}
