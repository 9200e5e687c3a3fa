/*
 * Reports messages, coin grants and clicked push notifications to the tracking service, and
 * watches the daily tasks for changes of state. FollowDailyTasks waits until the blob is loaded,
 * then TakeDailyTasks attaches handlers to the current tasks, and again whenever their collection
 * changes. Each change leads to CheckDailyTaskState, which compares the tasks with the states it
 * remembers and counts the transitions. The instance must be disposed to detach all this.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Spirefold;

// Messages, money, and the daily tasks, which are watched for as long as the game runs.
public sealed partial class StatManager : IDisposable
{
    private readonly LocalPlayerInfo localPlayerInfo;
    /// <summary>
    /// The state each task had at the last check, by task id. A task without an id is kept under
    /// the empty string.
    /// </summary>
    private readonly Dictionary<string, TaskState> taskStates = [];
    /// <summary>
    /// What the handlers were attached to, kept so that they can be taken off the same observables
    /// when the tasks are replaced. Null until the blob is loaded.
    /// </summary>
    private List<Observable<int>>? progress;
    private List<Observable<bool>>? collected;
    private bool isDisposed;

    public StatManager(LocalPlayerInfo localPlayerInfo)
    {
        this.localPlayerInfo = localPlayerInfo;
        // Each StatManager that is not disposed adds its own handler, so two of them would report
        // one click twice.
        QuarnPushNotification.OnPushNotificationClicked += PushNotificationClickedHandler;
        Blob.LoadState.Changed += FollowDailyTasks;
        // The blob may be loaded already, in which case no change would come. If it is not, this
        // call does nothing.
        FollowDailyTasks(null, null);
    }

    private enum TaskState
    {
        Normal,
        Ready,
        Complete,
    }

    private PlayerBlob Blob => localPlayerInfo.Blob;

    private string CityScore => BattlePassTaskHelper.CalculateCityScore(Blob.ProtoDB, Blob).ToString(CultureInfo.InvariantCulture);

    /// <summary>Nine parts joined by slashes. One that is missing is a blank.</summary>
    public static string EconReasonField(
        string? kingdom, string? phylum, string? @class, string? family, string? genus, string? currency2, string? currency3, string? currency4, string? amount4) =>
        string.Join('/', ((string?[])[kingdom, phylum, @class, family, genus, currency2, currency3, currency4, amount4]).Select(static part => part ?? " "));

    public static string EconReasonField(Taxonomy taxonomy, string? currency2, string? currency3, string? currency4, string? amount4) =>
        EconReasonField(taxonomy.Kingdom, taxonomy.Phylum, taxonomy.Class, taxonomy.Family, taxonomy.Genus, currency2, currency3, currency4, amount4);

    public static void TrackMessage(
        ClientTransactionProcessor processor, IEnumerable<long> playerIds, string? channel, string? status, string? category, string? subcategory, string? creative, string? genus) =>
        QTrackUtil.TrackMessage(processor, [.. playerIds.Select(static id => new Qid(id))], channel, status, category, subcategory, creative, genus);

    public static void TrackMessageClick(long playerId, string? channel, string? category, string? subcategory, string? creative, string? genus) =>
        Track?.LogMessageClick(null, channel, category, subcategory, creative, genus, overrideFromQid: new Qid(playerId)).DiscardErrors();

    public static void TrackEconomyGrant(int grantAmount, long totalAmount, string? phylum, string? @class, string? family, string? genus) =>
        Track?.LogEconomy(
            grantAmount,
            PlayerBlob.CurrencyCoinId,
            new Taxonomy("game_grant", phylum, @class, family, genus),
            PlayerBlob.GetCurrencyFlow(0, grantAmount, inflow: true),
            amount2: 0,
            amount3: grantAmount,
            totalAmount: totalAmount).DiscardErrors();

    public void Dispose()
    {
        // A second pass must not happen: PushNotificationClickedHandler is static, so removing it
        // again could take off the one that another StatManager has added.
        if (!isDisposed)
        {
            isDisposed = true;
            QuarnPushNotification.OnPushNotificationClicked -= PushNotificationClickedHandler;
            Blob.LoadState.Changed -= FollowDailyTasks;
            Blob.BattlePassSeasonData.DailyTasks.CollectionModified -= TakeDailyTasks;
            BattlePassSeasonHelper.RemoveTaskHandlers(progress, CheckDailyTaskState);
            BattlePassSeasonHelper.RemoveTaskHandlers(collected, CheckDailyTaskState);
        }
    }

    private void FollowDailyTasks(object? sender, EventArgs? args)
    {
        if (Blob.LoadState.Value is BlobLoadState.LoadedExisting or BlobLoadState.CreatedNew)
        {
            // Taken off first, so that a later change of the load state cannot attach
            // TakeDailyTasks a second time.
            Blob.LoadState.Changed -= FollowDailyTasks;
            Blob.BattlePassSeasonData.DailyTasks.CollectionModified += TakeDailyTasks;
            TakeDailyTasks(null, null);
        }
    }

    /// <summary>Each day has its own.</summary>
    private void TakeDailyTasks(object? sender, EventArgs? args)
    {
        var season = Blob.BattlePassSeasonData;
        // The old handlers go before new ones are added; otherwise tasks that remain would call
        // the check once more after every change.
        BattlePassSeasonHelper.RemoveTaskHandlers(progress, CheckDailyTaskState);
        BattlePassSeasonHelper.RemoveTaskHandlers(collected, CheckDailyTaskState);
        progress = BattlePassSeasonHelper.AddTaskProgressHandlers(season, CheckDailyTaskState);
        collected = BattlePassSeasonHelper.AddTaskCollectedHandlers(season, CheckDailyTaskState);
        // Forgotten tasks must go, or one that was never completed would keep the whole quest from
        // counting as complete. ToArray ends the comparison before keys are removed.
        foreach (var gone in taskStates.Keys.Except(season.DailyTasks.Select(static t => t.TaskId ?? "")).ToArray())
        {
            taskStates.Remove(gone);
        }

        // Stores the states of new tasks at once, so that their next change is seen as one.
        CheckDailyTaskState(null, null);
    }

    private void CheckDailyTaskState(object? sender, EventArgs? args)
    {
        foreach (var task in Blob.BattlePassSeasonData.DailyTasks)
        {
            // Collected outweighs progress. With a requirement of 5, progress 4 is Normal and 5 is
            // Ready; once collected, the task is Complete.
            var state = task.Collected.Value ? TaskState.Complete : task.Progress.Value >= task.Requirement ? TaskState.Ready : TaskState.Normal;
            var isKnown = taskStates.TryGetValue(task.TaskId ?? "", out var before);
            taskStates[task.TaskId ?? ""] = state;
            // A task seen for the first time is only remembered. One that is already ready when
            // the game loads is therefore not counted again.
            if (!isKnown || state == before)
            {
                continue;
            }

            if (state == TaskState.Ready)
            {
                WriteTrackCount("dialog", "daily_quest", "ready", "task", task.TaskId, CityScore, null, 1);
            }
            else if (state == TaskState.Complete && taskStates.Values.All(static s => s == TaskState.Complete))
            {
                // Counts the quest when the last open task is collected: with three tasks, the
                // first two collected send nothing here and the third sends one count.
                WriteTrackCount("dialog", "daily_quest", "ready", "quest", null, CityScore, null, 1);
            }
        }
    }

    private static void PushNotificationClickedHandler(IReadOnlyDictionary<string, object?> payload)
    {
        Log<StatManager>.Info("A push message was clicked.");
        // Without a send key the click is reported with an empty one; a key that is not text
        // becomes null.
        Track?.LogMessageClick(payload.TryGetValue("sendkey", out var key) ? key as string : "", clickType1: "click").DiscardErrors();
    }
}
