/*
 * Sends a batch of counts under one counter name whenever the analytics hooks report a resumed app
 * or a renewed session, or when LogSessionStartStats is called directly. CountSession first
 * commits the new session, then reads settings, wallet, projects, cities and battle pass from the
 * game and its blob. Most counts go through Track, which adds the city score; those in
 * TrackSettings go straight to StatManager. The hooks hold the object until Dispose.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Metrics.Analytics;

namespace Spirefold;

/// <summary>Counts each session, and how far the player has come at its beginning.</summary>
public sealed class SessionStartStats : IDisposable
{
    private const string Counter = "session_start";

    private static readonly string PassPoints = "BPPoint";

    private readonly ModelRoot game;

    /// <summary>
    /// Only subscribes. A session that has already begun is not counted until someone calls
    /// LogSessionStartStats.
    /// </summary>
    public SessionStartStats(ModelRoot modelRoot)
    {
        game = modelRoot;
        var hooks = ClientPackages.Instance.Analytics.AnalyticsHooks;
        hooks.AppResumed += OnSessionStart;
        hooks.RenewSession += OnSessionStart;
    }

    private PlayerBlob Blob => game.LocalPlayerInfo.Blob;

    private string CityScore => ToText(BattlePassTaskHelper.CalculateCityScore(game.ProtoDB, Blob));

    /// <summary>Ends well in any case: a count that fails keeps nobody from playing.</summary>
    public async Task LogSessionStartStats()
    {
        try
        {
            await CountSession();
        }
        catch (Exception exception)
        {
            // The counts go out one after another, so those before the failure are sent and the
            // rest are dropped.
            Log<SessionStartStats>.Info(exception, "The session was not counted in full.");
        }
    }

    public void Dispose()
    {
        var hooks = ClientPackages.Instance.Analytics.AnalyticsHooks;
        hooks.AppResumed -= OnSessionStart;
        hooks.RenewSession -= OnSessionStart;
    }

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string OnOrOff(bool? value) => value == true ? "on" : "off";

    /// <summary>
    /// The task can be let go because LogSessionStartStats catches what CountSession throws.
    /// </summary>
    private void OnSessionStart(object? sender, HooksBaseEventArgs args) => _ = LogSessionStartStats();

    private async Task CountSession()
    {
        // Awaited before anything is read, so the figures below come from the blob as it is after
        // this commit.
        await game.TransactionProcessor.CommitAsync(new IncrementSessionCount(game.TimeContext.UtcNow));
        KvDebugLog.SplunkLog("session_start", "SessionTracking");
        TrackSettings();
        TrackWallet();
        Track("population", null, null, null, BattlePassTaskHelper.CalculatePopulation(Blob));
        Track("city_score", null, null, null, BattlePassTaskHelper.CalculateCityScore(game.ProtoDB, Blob));
        TrackProjects();
        foreach (var (id, city) in Blob.Cities)
        {
            // A city whose record is not in the database is passed over, as its land could not be
            // worked out.
            if (game.ProtoDB.GetDataByTypeAndId<ProtoCity>(id) is { } record)
            {
                TrackCity(id, city, record);
            }
        }

        Track("buildings_stored", null, null, null, Blob.BuildingStorage.GetEntryCount());
        TrackBattlePass();
    }

    /// <summary>
    /// The city score takes the genus level, so callers have only four levels to fill. It is
    /// calculated anew for each count.
    /// </summary>
    private void Track(string kingdom, string? phylum, string? @class, string? family, int value) =>
        StatManager.TrackCount(Counter, kingdom, phylum, @class, family, CityScore, value);

    private void TrackSettings()
    {
        // Here the session number stands at the family level, and no city score is sent.
        var session = ToText(Blob.SessionInfo.SessionCount.Value);
        if (!game.NetStatus.IsOnline)
        {
            StatManager.TrackCount(Counter, "offline", null, null, session, 1);
        }

        StatManager.TrackCount(Counter, "settings", "chat_filter", OnOrOff(PlayerPrefsManager.PreFilterChat), 1);
        StatManager.TrackCount(Counter, "settings", "hints", OnOrOff(PlayerPrefsManager.HintsEnabled), 1);
        StatManager.TrackCount(Counter, "QIS_connected", OnOrOff(game.SocialManager.HasLoggedIn()), null, session, 1);
    }

    private void TrackWallet()
    {
        foreach (var currency in Blob.Wallet.GetAllCurrencies())
        {
            Track("wallet", currency.CurrencyId, null, null, currency.GetAmount());
            // Only currencies that have a maximum get a cap count.
            if (currency.GetMaxAmount() is { } maximum)
            {
                Track("wallet_cap", currency.CurrencyId, null, null, maximum);
            }
        }

        foreach (var (id, city) in Blob.Cities)
        {
            foreach (var (currency, perHour) in city.AverageCurrencyPerHour)
            {
                Track("wallet_rate", currency, id, null, perHour);
            }
        }
    }

    private void TrackProjects()
    {
        foreach (var (id, state) in game.ProjectMonitoringSystem.Projects)
        {
            // The number of completed projects is also the index of the current one: after 2, the
            // choice at index 2, the third, is current. Past the last choice the name is null, but
            // the count is still sent.
            var completed = Blob.ProjectScheduleProgress.GetValueOrDefault(id);
            if (state.State != ProjectMonitoringSystem.ProjectScheduleState.LOCKED)
            {
                Track("project", "current", id, state.Schedule.ProjectChoices.ElementAtOrDefault(completed)?.Project, 1);
            }

            Track("project", "completed", id, null, completed);
        }
    }

    private void TrackCity(string id, CityData city, ProtoCity record)
    {
        // A set, since it is asked once for each tile below.
        var locked = record.GetLockedTiles(game.ProtoDB, city).ToHashSet();
        // A city without subdivisions has all its tiles counted as locked, whatever GetLockedTiles
        // returns.
        var isAllLocked = record.Subdivisions is null or [];
        var (lockedTiles, emptyPlots) = (0, 0);
        var zones = new OrderedDictionary<string, int>();
        foreach (var (index, tile) in city.TileDict)
        {
            if (isAllLocked || locked.Contains(index))
            {
                // Locked tiles count whatever their offset. An unlocked one counts only if its
                // offset equals TileReference.O; the others enter no total.
                lockedTiles++;
            }
            else if (tile.Offset == TileReference.O)
            {
                // A tile without an id, with an id that finds no building, or whose building has
                // no zone name is an empty plot.
                var zone = game.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "")?.GetZoneTrackingName() ?? "empty";
                if (zone == "empty")
                {
                    emptyPlots++;
                }
                else
                {
                    zones[zone] = zones.GetValueOrDefault(zone) + 1;
                }
            }
        }

        foreach (var (zone, count) in zones)
        {
            Track("buildings", zone, id, null, count);
        }

        var unlocked = city.UnlockedSubdivisions.Count;
        // Empty plots are not in this sum: 3 buildings in one zone, 2 in another and 4 empty plots
        // give 5 here and 4 unlocked plots.
        Track("buildings_all", null, id, null, zones.Values.Sum());
        Track("land_plots", "locked", id, null, lockedTiles);
        Track("land_plots", "unlocked", id, null, emptyPlots);
        // What is not unlocked is locked: of 5 subdivisions with 2 unlocked, 3 are reported here.
        Track("land_expansions", "locked", id, null, (record.Subdivisions?.Length ?? 0) - unlocked);
        Track("land_expansions", "unlocked", id, null, unlocked);
    }

    private void TrackBattlePass()
    {
        var season = BattlePassSeasonHelper.FindPlayerActiveSeason(game.ProtoDB, game.TimeContext.UtcNow, Blob);
        // Without an active season premium is false, whatever was purchased. The points are sent
        // all the same, or 0 if the wallet lacks the currency.
        var isPremium = season is not null && BattlePassSeasonHelper.IsPremiumPurchased(Blob);
        Track("battle_pass", season?.id, isPremium.ToString(), null, Blob.Wallet.HasCurrency(PassPoints) ? Blob.Wallet.GetCurrency(PassPoints).GetAmount() : 0);
    }
}
