using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

using Item = NotificationItem<NotificationHelper.NotificationType>;

/// <summary>Decides what is worth a reminder, by the player's game as it stands when the window is minimised.</summary>
public static class NotificationHelper
{
    internal const string Channel = "local_notif";

    private const string Bundle = "Notifs";
    private const string MysteryBoxReadyKey = "local_notif_mystery_box_ready";

    // From there the next reward of the battle pass is worth more words than its tasks.
    private const float NearlyThere = 0.8f;

    private static readonly LoggerBase Log = LoggerFactory.Instance.ForName(nameof(NotificationHelper));

    // Of each the title and the body.
    private static readonly TextName[] CoinWalletFull = Texts("CoinWalletFull");
    private static readonly TextName[] ProjectReady = Texts("ProjectReady");
    private static readonly TextName[] HeroActionReady = Texts("HeroAction");
    private static readonly TextName[] MysteryBoxReady = Texts("MysteryBoxReady");
    private static readonly TextName[] BattlePassDaily = Texts("BattlePassDailyTasksRefreshed");
    private static readonly TextName[] BattlePassNextTier = Texts("BattlePassNextTier");

    private static readonly (NotificationType Type, int Days)[] Retention =
        [(NotificationType.Retention1, 1), (NotificationType.Retention2, 2), (NotificationType.Retention3, 5)];

    /// <summary>What players are reminded of. The device knows each kind by its number.</summary>
    public enum NotificationType
    {
        Other = 0,
        Unused = 1,
        CoinWalletFull = 2,
        AttractionReady = 3,
        ProjectReady = 4,
        HeroActionReady = 5,
        MysteryBoxReady = 6,
        Retention1 = 7,
        Retention2 = 8,
        Retention3 = 9,
        BattlePassDaily = 10,
        BattlePassNextTier = 11,
    }

    internal static TextName DefaultTitle { get; } = new("Game", "NotificationTitle");

    /// <summary>Withdraws the reminders of the pause before, and plans those that the game calls for now.</summary>
    public static void QueueLocalNotifications(ModelRoot modelRoot)
    {
        var plan = new Plan(modelRoot.NotificationManager);
        foreach (var (i, (type, days)) in Retention.Index())
        {
            plan.Remind(type, "local_notif_retention", "retention", Texts(type.ToString()), TimeSpan.FromDays(days), id: $"local_notif_retention_{i}");
        }

        var blob = modelRoot.LocalPlayerInfo.Blob;
        var now = modelRoot.TimeContext.UtcNow;
        plan.Remind(NotificationType.CoinWalletFull, "local_notif_coin_wallet_full", "coin_wallet_full", CoinWalletFull, UntilWalletIsFull(modelRoot.GameboardModel));
        foreach (var minigame in blob.LastMinigameTimes.Keys)
        {
            const string Key = "local_notif_attraction_ready";
            var wait = TimeSpan.FromSeconds(Spirefold.MinigameReady.GetCooldownSeconds(minigame));
            plan.Remind(NotificationType.AttractionReady, Key, "attraction_ready", Texts(minigame), wait, id: $"{Key}_{minigame}");
        }

        PlanProject(plan, modelRoot.ProtoDB, blob);
        plan.Remind(NotificationType.HeroActionReady, "local_notif_hero_action_ready", "hero_action_ready", HeroActionReady, UntilHeroIsReady(modelRoot.ProtoDB, blob, now));
        PlanMysteryBoxes(plan, modelRoot.ProtoDB, blob, now);
        PlanBattlePass(plan, modelRoot.ProtoDB, blob, now);
    }

    /// <summary>True when the setting of that name lets the reminder through.</summary>
    public static bool IsNotifExperimentGated(IProtoDatabase database, string uniqueID)
    {
        if (database.GetDataByTypeAndId<ProtoSetting>(uniqueID))
        {
            return true;
        }

        Log.Info("Notifications : {0} variant is off", uniqueID);
        return false;
    }

    private static TextName[] Texts(string kind) => [new(Bundle, $"LocalNotif_{kind}_Title"), new(Bundle, $"LocalNotif_{kind}_Body")];

    private static TimeSpan? UntilWalletIsFull(GameboardModel board)
    {
        var coins = board.GetWalletCurrency(PlayerBlob.CurrencyCoinId);
        return UntilEarned(coins.GetMaxAmount() - coins.GetAmount(), board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value);
    }

    /// <summary>Null when nothing is missing, or nothing comes in.</summary>
    private static TimeSpan? UntilEarned(int? missing, int anHour) => missing > 0 && anHour > 0
        ? TimeSpan.FromSeconds(Math.Max(Math.Floor(missing.Value * 3600.0 / anHour), GameboardModel.OfflineCollectMinimumDuration.TotalSeconds))
        : null;

    private static TimeSpan? UntilHeroIsReady(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now) => blob.HeroActionTimeList is [var first, ..]
        ? first + TimeSpan.FromSeconds((int)database.GetSetting(Settings.HeroCitizenPickTimeAmount)) - now
        : null;

    /// <summary>Of all advisors, the one whose project can be paid first.</summary>
    private static void PlanProject(Plan plan, IProtoDatabase database, PlayerBlob blob)
    {
        var (next, wait) = database.EnumerateDataByType<ProtoProjectSchedule>()
            .Select(s => (Schedule: s, Wait: UntilProjectIsReady(database, blob, s)))
            .Where(static p => p.Wait is not null)
            .OrderBy(static p => p.Wait)
            .FirstOrDefault();
        var advisor = database.GetDataByTypeAndId<ProtoAdvisor>(next?.Advisor ?? "")?.Name;
        plan.Remind(
            NotificationType.ProjectReady, "local_notif_project_ready", "project_ready", ProjectReady, wait, advisor is null ? null : ("name", GameHelper.T("Dialogs", advisor)));
    }

    private static TimeSpan? UntilProjectIsReady(IProtoDatabase database, PlayerBlob blob, ProtoProjectSchedule schedule)
    {
        if (schedule.ProjectChoices.ElementAtOrDefault(blob.ProjectScheduleProgress.GetValueOrDefault(schedule.id)) is not { Project: { } id }
            || database.GetDataByTypeAndId<ProtoProject>(id) is not { } project
            || !project.MeetsCityScoreRequirement(database)
            || schedule.Currency is not { } currency
            || !blob.Wallet.HasCurrency(currency))
        {
            return null;
        }

        var anHour = blob.Cities.Values.FirstOrDefault()?.AverageCurrencyPerHour.GetValueOrDefault(currency) ?? 0;
        return UntilEarned(project.Points - blob.Wallet.GetCurrency(currency).GetAmount(), anHour);
    }

    /// <summary>Boxes are told apart by their order only, so those of the pause before are all withdrawn: there may be fewer now.</summary>
    private static void PlanMysteryBoxes(Plan plan, IProtoDatabase database, PlayerBlob blob, DateTimeOffset now)
    {
        plan.Withdraw(static i => i.Type == NotificationType.MysteryBoxReady);
        var count = 0;
        foreach (var tile in blob.Cities.Values.SelectMany(static c => c.TileDict.Values))
        {
            if (ProtoBuilding.Find(database, tile.Id)?.MysteryBox?.Timer is { } timer && timer > TimeSpan.Zero)
            {
                var id = $"{MysteryBoxReadyKey}_{count++}";
                plan.Remind(NotificationType.MysteryBoxReady, MysteryBoxReadyKey, "mystery_box_ready", MysteryBoxReady, tile.CreatedAt + timer - now, id: id);
            }
        }
    }

    private static void PlanBattlePass(Plan plan, IProtoDatabase database, PlayerBlob blob, DateTimeOffset now)
    {
        TimeSpan? untilTasks = null;
        var share = 0f;
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, now, blob) is { } season
            && BattlePassSeasonHelper.TryGetCurrentTierProgress(
                BattlePassSeasonHelper.FindTiersForSeason(database, season), blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).GetAmount(), out _, out share, out _, out _))
        {
            untilTasks = BattlePassTaskHelper.GetDailyTaskTimeRemaining(blob, now);
        }

        plan.Remind(
            NotificationType.BattlePassDaily,
            "local_notif_battlepass_daily_tasks_refreshed",
            "battlepass_dailytasks_refreshed",
            BattlePassDaily,
            share < NearlyThere ? untilTasks : null);
        plan.Remind(
            NotificationType.BattlePassNextTier, "local_notif_battlepass_next_tier", "battlepass_next_tier", BattlePassNextTier, share >= NearlyThere ? untilTasks : null);
    }

    private readonly struct Plan(NotificationManager<NotificationType> manager)
    {
        public void Withdraw(Func<Item, bool> isMeant)
        {
            foreach (var item in manager.Items.Where(isMeant))
            {
                manager.RemoveLocalNotification(item.UniqueId, sendStats: true);
            }
        }

        /// <param name="type">The kind.</param>
        /// <param name="key">What clicks are counted under.</param>
        /// <param name="category">The same in the records of messages.</param>
        /// <param name="texts">Title and body.</param>
        /// <param name="wait">Without one there is only the earlier reminder to withdraw.</param>
        /// <param name="name">Takes a place in the texts.</param>
        /// <param name="id">The key, unless there are several of the kind.</param>
        public void Remind(
            NotificationType type, string key, string category, TextName[] texts, TimeSpan? wait, (string Name, string Text)? name = null, string? id = null)
        {
            id ??= key;
            manager.RemoveLocalNotification(id, sendStats: true);
            if (wait is not { TotalSeconds: >= 1 } delay)
            {
                return;
            }

            var replacements = new Dictionary<string, object?>();
            if (name is var (place, text))
            {
                replacements.Add(place, text);
            }

            var due = QuarnUtil.CurrentUnix + (long)delay.TotalSeconds;
            manager.ActivateLocalNotification(
                new Item(type, id, key, due, GameHelper.T(Bundle, texts[1].Key, replacements))
                {
                    Title = GameHelper.T(Bundle, texts[0].Key, replacements),
                    StatCategory = category,
                    StatSubcategory = "",
                },
                forceShow: true);
        }
    }
}
