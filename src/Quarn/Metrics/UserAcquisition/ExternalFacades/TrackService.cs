/*
 * Forwards what the attribution code reports to the tracking service, and shapes the counts logged
 * about Adjust events. Each Log method makes one call on the wrapped service and ends it with
 * DiscardErrors, so callers get neither a result nor a task to await. The count records hand their
 * own fields to the shared Build, which puts them under fixed datum names. LogEvent asks a record
 * for its built event only at the moment of sending.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.UserAcquisition.ExternalFacades;

/// <summary>What the attribution needs of the tracking service. Nobody waits for its answers.</summary>
public sealed class TrackService(TrackServiceBase trackService)
{
    /// <summary>The smallest number when there is none.</summary>
    public long CurrentAppLoadId => trackService.CurrentAppLoadId ?? long.MinValue;

    public void LogAssociate(string key, string? value1, Taxonomy taxonomy, string? value4) =>
        trackService.LogAssociate(key, value1, taxonomy, value4: value4).DiscardErrors();

    /// <summary>
    /// The record is built before the service is called, so an exception from ToTrackEvent reaches
    /// the caller; DiscardErrors only acts on what LogEvent returns.
    /// </summary>
    public void LogEvent(QTrackEvent record) => trackService.LogEvent(record.ToTrackEvent()).DiscardErrors();

    // For telephones. The game calls none of them.

    public void LogConversionValue(int value) => trackService.LogConversionValue(value).DiscardErrors();

    public void LogIosAdNetworkAttributionRegistration() => trackService.LogIosAdNetworkAttributionRegistration().DiscardErrors();

    public void LogIosAppTrackingTransparencyConsent(string? attAuthStatus, string? attSurface) =>
        trackService.LogIosAppTrackingTransparencyConsent(attAuthStatus, attSurface).DiscardErrors();

    public void LogIosAppTrackingTransparencyConsent(string? attSurface) => trackService.LogIosAppTrackingTransparencyConsent(attSurface).DiscardErrors();
}

/// <summary>What was told to the attribution service, for the tracking service.</summary>
public abstract class QTrackAdjustCount(string schema) : QTrackEvent
{
    public required string AdjustEventName { get; init; }

    public long? AppInstallTs { get; init; }

    /// <summary>
    /// The schema name serves twice, as the event's schema and as its counter. For example, a
    /// revenue of 4.99 in USD arrives with phylum "4.99" and family "USD", while class and genus
    /// stay null.
    /// </summary>
    protected TrackEventBase? Build(string? phylum = null, string? family = null, string? @class = null, string? genus = null) => new TrackEventBuilder(schema, "1.0.0")
        .Datum("counter", schema)
        .DatumIfSet("kingdom", AdjustEventName)
        .DatumIfSet("phylum", phylum)
        .DatumIfSet("family", family)
        .DatumIfSet("class", @class)
        .DatumIfSet("value", AppInstallTs)
        .DatumIfSet("genus", genus)
        .Build();
}

public sealed class QTrackAdjustEventToken() : QTrackAdjustCount("count.qtrack_adjust_event_token")
{
    public string? AdjustEventToken { get; init; }

    public override TrackEventBase? ToTrackEvent() => Build(AdjustEventToken);
}

public sealed class QTrackAdjustEventRevenue() : QTrackAdjustCount("count.qtrack_adjust_revenue")
{
    public double RevenueAmount { get; init; }

    public string? CurrencyCode { get; init; }

    /// <summary>
    /// The invariant form keeps a decimal point whatever the device's language. An amount that was
    /// not set is 0, not null, so it is still passed on.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => Build(StringUtil.ToStringInvariant(RevenueAmount), CurrencyCode);
}

public sealed class QTrackAdjustEventCallbackParameter() : QTrackAdjustCount("count.qtrack_adjust_cb_param")
{
    public string? CallbackKey { get; init; }

    public string? CallbackValue { get; init; }

    /// <summary>A JSON object.</summary>
    public string? CallbackDictionary { get; init; }

    /// <summary>
    /// Named arguments skip family, which stays null: the key goes to phylum, the value to class
    /// and the dictionary to genus.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => Build(CallbackKey, @class: CallbackValue, genus: CallbackDictionary);
}
