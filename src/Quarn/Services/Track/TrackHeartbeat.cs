/*
 * Counts tracking calls by kind and sends the counts as one counter call each time the scheduler
 * ticks. The hooks feed callsByApi and supply the cold id; OnUpdate empties the counts and logs
 * the call through the batched service. The results of that service's flushes stop and restart the
 * scheduler. Dispose stops the scheduler and undoes the subscriptions made in the constructor.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>
/// Tells the tracking service once a minute how many calls of each kind were made, so that it can see what is lost on the way. One player in a
/// thousand does so. It rests while uploads fail.
/// </summary>
public sealed class TrackHeartbeat : IDisposable
{
    private const int ClientSampleRate = 1000;
    private const int FailuresBeforeRest = 10;

    private static readonly string? HeartbeatAppId = BuildSettings.Get("TRACK_HEARTBEAT_APP_ID");

    /// <summary>
    /// Guards callsByApi, which is filled on whichever thread raises the hook and emptied on the
    /// scheduler's tick.
    /// </summary>
    private readonly Lock statsLock = new();
    /// <summary>
    /// Indexed by the Id of a TrackApi, so the ids must run from 0 to below the number of
    /// TrackApis.
    /// </summary>
    private readonly int[] callsByApi = new int[TrackApi.TrackApis.Count];
    private readonly BatchedTrackServiceBase trackService;
    private readonly TrackHooksBase trackHooks;
    private readonly ServiceClientBase serviceClient;
    private readonly bool isServer;
    private readonly PeriodicJobScheduler scheduler;
    private long? coldAppLoadId;
    /// <summary>
    /// Starts at 0 and grows only when a heartbeat is made, as skipped ticks return before it is
    /// used.
    /// </summary>
    private long sequenceId;
    private int failures;

    public TrackHeartbeat(
        BatchedTrackServiceBase trackService, IHeartBeat heartBeat, TrackHooksBase trackHooks, ServiceClientBase serviceClient, TrackSettings settings)
    {
        (this.trackService, this.trackHooks, this.serviceClient, isServer) = (trackService, trackHooks, serviceClient, settings.InitializeForServer);
        scheduler = new PeriodicJobScheduler(heartBeat, new PeriodicJobSchedulerSettings.Builder { Interval = settings.HeartbeatInterval }.Build()!);
        scheduler.OnUpdate += OnUpdate;
        scheduler.Start(settings.HeartbeatInterval);
        // An id announced before this point is not seen, and heartbeats then go out without it.
        trackHooks.AppLoadIdInitialized += OnAppLoadIdInitialized;
        trackHooks.TrackCallsGenerated += OnTrackCallsGenerated;
        trackService.OnBatchFlush += OnBatchFlush;
    }

    public void Dispose()
    {
        scheduler.Dispose();
        trackHooks.AppLoadIdInitialized -= OnAppLoadIdInitialized;
        trackHooks.TrackCallsGenerated -= OnTrackCallsGenerated;
        trackService.OnBatchFlush -= OnBatchFlush;
    }

    private void OnAppLoadIdInitialized(object? sender, AppLoadIdInitializedEventArgs args) => coldAppLoadId = args.AppLoadId;

    private void OnTrackCallsGenerated(object? sender, TrackCallsGeneratedEventArgs args)
    {
        lock (statsLock)
        {
            callsByApi[TrackApi.TrackApiByType(args.TrackType).Id] += args.Count;
        }
    }

    private void OnUpdate(object? sender, PeriodicJobSchedulerUpdateEventArgs args)
    {
        int[] calls;
        // Copying and clearing under one lock keeps a call that arrives meanwhile from being lost
        // or counted twice.
        lock (statsLock)
        {
            calls = [.. callsByApi];
            Array.Clear(callsByApi);
        }

        // The counts are already cleared here, so a client outside the sample drops them at each
        // tick and doesn't pile them up.
        if (!IsSampled() || trackService.GetTrackCallFactory() is not { } factory)
        {
            return;
        }

        // The last level lists the counts as id:count pairs. Counts of 2, 0 and 5 give
        // "0:2;1:0;2:5", and the call's own value is their sum, 7.
        var taxonomy = new Taxonomy(
            isServer ? "ServerQDKHeartbeatV1.0" : "MobileQDKHeartbeatV1.0",
            null,
            serviceClient.Settings.QuarnAppId,
            ToText(sequenceId++),
            string.Join(';', calls.Select(static (count, id) => string.Create(CultureInfo.InvariantCulture, $"{id}:{count}"))));
        var call = factory.CreateCountTrack(
            "csharp", calls.Sum(), taxonomy, coldAppLoadId is { } id ? ToText(id) : null, overrideAppId: HeartbeatAppId)!;
        call.Tag |= TrackCallTag.HeartbeatStat;
        trackService.LogBatch([call]).DiscardErrors();
    }

    /// <summary>
    /// Servers always report. A player does when the id divides evenly by 1000: 5000 does, 5001
    /// doesn't. Without a session or a player id there is no report.
    /// </summary>
    private bool IsSampled() =>
        isServer || (serviceClient.Session is { HasPlayerId: true } session && session.PlayerId.Value % ClientSampleRate == 0);

    private void OnBatchFlush(object? sender, OnBatchFlushEventArgs args)
    {
        // High-priority flushes neither add to the failures nor reset them.
        if (args.IsHighPriority)
        {
            return;
        }

        if (args.Success)
        {
            failures = 0;
            scheduler.Start();
        }
        else if (Interlocked.Increment(ref failures) >= FailuresBeforeRest)
        {
            // Reached at the tenth failure without a success in between. Calls are still counted
            // during the rest, so the first heartbeat afterwards covers all of it.
            scheduler.Stop();
        }
    }

    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);
}
