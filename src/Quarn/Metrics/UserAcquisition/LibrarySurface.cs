/*
 * Offers ways to use the tracker without the container, and reads conversion settings from
 * experiments. UserAcquisitionAdapter sits between analytics and a tracker: hooks flow into the
 * tracker, while the tracker's own start and end events flow back as telemetry, paired by guid.
 * UserAcquisitionPackage builds and owns a tracker, and MockAdjustWrapper records calls in memory.
 * SKAdConversionValueAdapter stands apart from these: it asks the experiment service for variables
 * and turns them into typed results, with a null or a status in place of a failure.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics;
using Quarn.Metrics.UserAcquisition.Adjust;
using Quarn.Metrics.UserAcquisition.ExternalFacades;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Oxa;
using Spirefold.Engine;

namespace Quarn.Metrics.UserAcquisition;

// What the library offers beside the container's own packages. The game uses none of it.

/// <summary>Passes all that the analytics service tells on to a tracker, and measures how long that one takes. Analytics settings may name it.</summary>
public sealed class UserAcquisitionAdapter(UATrackerBase tracker) : UserAcquisitionAdapterBase
{
    /// <summary>
    /// Holds the two telemetry ids of each tracker event between Begin and End, under the event's
    /// guid.
    /// </summary>
    private readonly Dictionary<string, (CodeFlowId Flow, RecordedEventId Event)> begun = [];
    /// <summary>
    /// Levels, tutorials and game actions go through this shared helper; the handlers below cover
    /// only the app's lifecycle, purchases and registrations.
    /// </summary>
    private readonly UserAcquisitionHooks progress = new(tracker);
    private AnalyticsTelemetryBase? telemetry;

    public override void Bind(AnalyticsHooksBase hooks, AnalyticsTelemetryBase telemetry)
    {
        // Must be set before the tracker's events are subscribed below, because Begin and End use
        // it without a null check.
        this.telemetry = telemetry;
        progress.Bind(hooks);
        hooks.AppPaused += Pause;
        hooks.AppResumed += Resume;
        hooks.AppShutdown += ShutDown;
        hooks.SuccessfulPurchase += Purchase;
        hooks.UserRegistered += Register;
        tracker.UATrackEventStarted += Begin;
        tracker.UATrackEventEnded += End;
    }

    /// <summary>
    /// Needs the same hooks object that Bind got, since the handlers are removed from the argument
    /// and not from a remembered one.
    /// </summary>
    public override void Unbind(AnalyticsHooksBase hooks)
    {
        progress.Unbind(hooks);
        hooks.AppPaused -= Pause;
        hooks.AppResumed -= Resume;
        hooks.AppShutdown -= ShutDown;
        hooks.SuccessfulPurchase -= Purchase;
        hooks.UserRegistered -= Register;
        tracker.UATrackEventStarted -= Begin;
        tracker.UATrackEventEnded -= End;
    }

    private void Pause(object? sender, AppPausedEventArgs args) => tracker.OnApplicationPaused();

    private void Resume(object? sender, AppResumedEventArgs args) => tracker.OnApplicationResumed();

    /// <summary>
    /// Ends the life of the tracker given to the constructor, so whoever passed it in must not
    /// count on it after the app shuts down.
    /// </summary>
    private void ShutDown(object? sender, AppShutdownEventArgs args) => tracker.Dispose();

    private void Register(object? sender, UserRegisteredEventArgs args) => tracker.OnRegistration(args.Snid);

    private void Purchase(object? sender, SuccessfulPurchaseEventArgs args)
    {
        // A currency of "XXX" switches to the dollar price: ("XXX", 0, 4.99) becomes ("USD",
        // 4.99), while ("EUR", 5.49, 5.99) stays ("EUR", 5.49).
        var (currency, price) = PurchaseReport.ToKnown(args.LocalCurrency, args.PriceInLocalCurrency, args.PriceInUSD);
        var bought = args.TransactionInfo;
        tracker.TrackPurchase(currency, price, new TransactionInfo(bought.TransactionId, bought.ReceiptData, bought.ReceiptSignature, bought.ProductId));
    }

    private void Begin(object? sender, UATrackEventInfo info)
    {
        // The first start wins. Overwriting its entry would lose the ids needed to end its code
        // flow and recorded event.
        if (begun.ContainsKey(info.Guid))
        {
            Log<UserAcquisitionAdapter>.Error("Duplicate guid {0} for event {1}. We will not add the event for this case.", info.Guid, info.EventName);
            return;
        }

        var name = "UserAcquisition." + info.EventName;
        // One tracker event opens two telemetry items with the same name and data; both ids are
        // stored together so that End can close both.
        telemetry!.BeginCodeFlow(name, info.UserData, out var flow);
        telemetry.BeginRecordedEvent(name, info.UserData, out var recorded);
        begun[info.Guid] = (flow, recorded);
    }

    private void End(object? sender, UATrackEventInfo info)
    {
        // Looks up and removes in one step, so a second end with the same guid comes here too and
        // closes nothing twice.
        if (!begun.Remove(info.Guid, out var ids))
        {
            Log<UserAcquisitionAdapter>.Error("No event with the GUID {0} had been registered to begin CodeFlow.", info.Guid);
            return;
        }

        // A failure without a message is reported as "failure". The recorded event below is ended
        // in both cases, as it carries no outcome.
        _ = info.Success
            ? telemetry!.EndCodeFlowWithSuccess(ids.Flow, "success")
            : telemetry!.EndCodeFlowWithFailure(ids.Flow, string.IsNullOrEmpty(info.ErrorMessage) ? "failure" : info.ErrorMessage);
        telemetry.EndRecordedEvent(ids.Event);
    }
}

/// <summary>The tracker for a program without a container.</summary>
public sealed class UserAcquisitionPackage(PreferencesBase preferences, TrackingConsent consent, params TrackerStrategyBase[] strategies) : IDisposable
{
    public UATrackerBase Tracker { get; } = new UATracker(preferences, consent, strategies);

    /// <summary>
    /// The package made the tracker, so it also disposes it; the preferences, consent and
    /// strategies were handed in and are not disposed here.
    /// </summary>
    public void Dispose() => Tracker.Dispose();
}

/// <summary>Keeps what the attribution service's library would be told.</summary>
public sealed class MockAdjustWrapper : AdjustWrapperBase
{
    public AdjustConfig? TestAdjustConfig { get; private set; }

    public bool TestAdjustStarted => TestAdjustConfig is not null;

    public Dictionary<string, string> SessionParameters { get; } = [];

    public List<AdjustEvent> AdjustEvents { get; } = [];

    public override SceneObject CreateAdjustSceneObject() => new(nameof(MockAdjustWrapper));

    public override void Initialize(AdjustConfig config) => TestAdjustConfig = config;

    /// <summary>
    /// A later value for the same key replaces the earlier one, whereas AdjustEvents keeps repeats
    /// in the order of the calls.
    /// </summary>
    public override void AddSessionCallbackParameter(string key, string value) => SessionParameters[key] = value;

    public override void SetEnabled(bool enabled)
    {
    }

    public override void TrackEvent(AdjustEvent happened) => AdjustEvents.Add(happened);
}

public enum ConversionRequestResult
{
    Success,
    NotAvailable,
    ServiceError,
    InternalError,
    OtherError,
}

/// <summary>
/// The names end in Sec, but both times are TimeSpan values already converted from seconds.
/// </summary>
public sealed record ConversionConfiguration(bool UseQuarnCv, TimeSpan MaxCvUpdateTimeSec, TimeSpan CvPollIntervalSec, int ReservedErrorValue);

/// <summary>
/// The value stays -1 unless Status is Success, so check Status before using it; 0 can be a real
/// answer.
/// </summary>
public sealed record ConversionResult(ConversionRequestResult Status, int ConversionValue = -1);

/// <summary>What a telephone tells its maker of an install's worth. An experiment decides it.</summary>
public sealed class SKAdConversionValueAdapter(OXAServiceBase oxaService)
{
    private const string InitializeExperiment = "all_games_ios_cv_initialize";
    private const string PollExperiment = "all_games_ios_cv_poll";

    /// <summary>Null when the service has no sound answer.</summary>
    public async Task<ConversionConfiguration?> GetConfigurationAsync()
    {
        if (await Ask(InitializeExperiment, null) is not { } variables)
        {
            return null;
        }

        // A missing variable falls back to a default that parses, so only a present but unreadable
        // one makes the answer null. With "86400" the longest update time is one day, without the
        // variable it is zero, and with "abc" the whole configuration is dropped. The &= operator
        // doesn't short-circuit, so all four are parsed and assigned.
        var isSound = bool.TryParse(variables.GetValueOrDefault("use_quarn_cv", "false"), out var isUsed);
        isSound &= StringUtil.TryParseInvariant(variables.GetValueOrDefault("max_cv_update_time_sec", "0"), out double longest);
        isSound &= StringUtil.TryParseInvariant(variables.GetValueOrDefault("cv_poll_interval_sec", "0"), out double interval);
        isSound &= StringUtil.TryParseInvariant(variables.GetValueOrDefault("reserved_error_value", "0"), out int reserved);
        return isSound ? new ConversionConfiguration(isUsed, TimeSpan.FromSeconds(longest), TimeSpan.FromSeconds(interval), reserved) : null;
    }

    public async Task<ConversionResult> GetConversionValueAsync()
    {
        if (DeviceInformation.Get().OperatingSystemVersion is not { } system)
        {
            Log<SKAdConversionValueAdapter>.Error("Invalid iOS version");
            return new ConversionResult(ConversionRequestResult.OtherError);
        }

        // The experiment gets the major version with two decimals and a point in any culture: 17
        // is sent as "17.00".
        var version = system.Major.ToString("F2", CultureInfo.InvariantCulture);
        var variables = await Ask(PollExperiment, new Dictionary<string, string> { ["request.client.os_major_version"] = version });
        // A value takes precedence over an error code. If it is there but is not an integer, the
        // answer is NotAvailable and the code is not looked at.
        if (variables?.GetValueOrDefault("conversion_value") is { } text)
        {
            return StringUtil.TryParseInvariant(text, out int value)
                ? new ConversionResult(ConversionRequestResult.Success, value)
                : new ConversionResult(ConversionRequestResult.NotAvailable);
        }

        // No variables at all, as after a failed request, gives a null code here and so ends as
        // OtherError, like an unknown code.
        return new ConversionResult(variables?.GetValueOrDefault("code") switch
        {
            "CONDITION_EVALUATION_ERROR_FROM_SEGMENTS_SERVICE" => ConversionRequestResult.ServiceError,
            "INTERNAL_ERROR" => ConversionRequestResult.InternalError,
            _ => ConversionRequestResult.OtherError,
        });
    }

    /// <summary>
    /// Asks for a single experiment. Null covers a failed request, an absent or unsuccessful
    /// assignment and one without variables; only the failed request is logged.
    /// </summary>
    private async Task<Dictionary<string, string>?> Ask(string experiment, IDictionary<string, string>? attributes)
    {
        var result = await oxaService.Assignments([experiment], attributes, null, null);
        if (!result.IsSuccessful)
        {
            Log<SKAdConversionValueAdapter>.Error("Experiment {0}: {1}", experiment, result.ErrorInfo.Message);
            return null;
        }

        // Callers get a new dictionary, so changing it leaves the service's result as it was.
        return result.Assignments!.TryGetValue(experiment, out var assigned) && assigned.IsSuccessful && assigned.Variables is { } variables ? new(variables) : null;
    }
}
