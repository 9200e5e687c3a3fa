/*
 * Adds further calls to the analytics service, and a package and a telemetry wrapper for programs
 * that build the service by themselves. Most service calls have one shape: checks joined by & so
 * that each problem is logged, then && and Do with the body, which runs only when all checks have
 * passed. Inside, the sampler decides in many calls whether anything is tracked, but the hook is
 * raised either way. AnalyticsPackage creates hooks, sampler, telemetry and service around one
 * SharedState and disposes them. AnalyticsTelemetryWrapper measures tasks through any
 * AnalyticsTelemetryBase.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Metrics.QTrack;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

// What the library offers beside the program's own calls. The game uses none of it: it tracks its counts and its economy itself.

/// <summary>Which part of a currency has changed: what was earned, what was paid for, or both.</summary>
public enum GameEconomy
{
    /// <summary>
    /// The names of these members are reported as GameCurrencyCategory, so renaming one changes the
    /// data that is sent.
    /// </summary>
    Free,
    Paid,
    /// <summary>
    /// Needs paidAmountIfMixedSpend, the paid share of the amount, in OnGameEconomyAction; the
    /// other two members refuse it.
    /// </summary>
    MixedSpend,
}

/// <summary>A purchase, as its store knows it.</summary>
public sealed record TransactionInfo(string? TransactionId, string? ReceiptData, string? ReceiptSignature, string? ProductId = null);

public abstract partial class AnalyticsServiceBase
{
    public abstract bool OnStopInteractive();

    /// <summary>Ends the session and begins another.</summary>
    public abstract bool OnRenewSession(bool isOffline);

    public abstract bool SetOfflineStatus(bool isOffline);

    public abstract bool SetGamePhase(GamePhase phase);

    public abstract bool SetUserData(string? userData);

    /// <summary>
    /// The single &amp; runs both calls, from left to right: the phase is set before the frame is
    /// counted, and the frame is passed on even if setting the phase returned false. The phase
    /// stays set for what follows.
    /// </summary>
    public bool DoTrackFrameTime(GamePhase phase, double frameTimeInMs) => SetGamePhase(phase) & DoTrackFrameTime(frameTimeInMs);

    /// <summary>
    /// User data stays set as well, and a null clears it, because SetUserData turns null into an
    /// empty string.
    /// </summary>
    public bool DoTrackFrameTime(GamePhase phase, string? userData, double frameTimeInMs) =>
        SetGamePhase(phase) & SetUserData(userData) & DoTrackFrameTime(frameTimeInMs);

    public abstract bool OnSetGameLanguage(string inGameLanguage, string? localeType = null);

    public abstract bool Count(string counter, int value, IEnumerable<string?>? parameters = null);

    public bool Count(string counter, IEnumerable<string?>? parameters = null) => Count(counter, 1, parameters);

    public abstract bool OnGameAction(string gameAction, int value, IEnumerable<string?>? parameters = null);

    public bool OnGameAction(string gameAction, IEnumerable<string?>? parameters = null) => OnGameAction(gameAction, 1, parameters);

    public abstract bool OnLevelUp(string level);

    public abstract bool OnTutorialCompleted(string? tutorialName);

    public abstract bool OnUserRegistered(Snid snid);

    /// <summary>Also before the start.</summary>
    public abstract bool OnCrash(string? crashInfo);

    public abstract bool OnLocalNotificationScheduled(string templateName, string notificationId, DateTime utcDeliveryTime);

    public abstract bool OnLocalNotificationCanceled(string templateName, string notificationId);

    public abstract bool OnLocalNotificationClicked(string templateName, string notificationId);

    public abstract bool OnPushNotificationClicked(string sendKey);

    public abstract bool OnSuccessfulPurchase(
        TransactionInfo transactionInfo, string localCurrency, double priceInLocalCurrency, string gameCurrency, double amountOfGameCurrencyPurchased, double priceInUSD);

    /// <param name="currency">The currency's name.</param>
    /// <param name="categoryAndFeaturePath">Up to four names with "/" between them, then perhaps "@" and a feature.</param>
    /// <param name="gameEconomy">Which part has changed.</param>
    /// <param name="amount">Negative when it was spent.</param>
    /// <param name="balanceAfter">Never negative.</param>
    /// <param name="paidAmountIfMixedSpend">For <see cref="GameEconomy.MixedSpend"/> alone.</param>
    public abstract bool OnGameEconomyAction(
        string currency, string categoryAndFeaturePath, GameEconomy gameEconomy, double amount, double balanceAfter, double? paidAmountIfMixedSpend = null);
}

public sealed partial class AnalyticsService
{
    private const string LocalNotification = "local_notif";

    /// <summary>Three letters and a blank each.</summary>
    private const string IsoCurrencies =
        "AED AFN ALL AMD ANG AOA ARS AUD AWG AZN BAM BBD BDT BGN BHD BIF BMD BND BOB BOV BRL BSD BTN BWP BYR BZD CAD CDF CHE CHF CHW CLF CLP CNY COP " +
        "COU CRC CUC CUP CVE CZK DJF DKK DOP DZD EGP ERN ETB EUR FJD FKP GBP GEL GHS GIP GMD GNF GTQ GYD HKD HNL HRK HTG HUF IDR ILS INR IQD IRR ISK " +
        "JMD JOD JPY KES KGS KHR KMF KPW KRW KWD KYD KZT LAK LBP LKR LRD LSL LYD MAD MDL MGA MKD MMK MNT MOP MRO MUR MVR MWK MXN MXV MYR MZN NAD NGN " +
        "NIO NOK NPR NZD OMR PAB PEN PGK PHP PKR PLN PYG QAR RON RSD RUB RWF SAR SBD SCR SDG SEK SGD SHP SLL SOS SRD SSP STD SYP SZL THB TJS TMT TND " +
        "TOP TRY TTD TWD TZS UAH UGX USD USN USS UYI UYU UZS VEF VND VUV WST XAF XAG XAU XBA XBB XBC XBD XCD XDR XFU XOF XPD XPF XPT XSU XTS XUA XXX " +
        "YER ZAR ZMW CNH CNT GGP JEP IMP KID SLS PRB TVD BTC XBT ";

    /// <summary>
    /// Refused unless the service is interactive, so a second call in a row fails the check and
    /// leaves the state as it is.
    /// </summary>
    public override bool OnStopInteractive() =>
        IsReady(nameof(OnStopInteractive)) & Preconditions.True(isInteractive, "OnStopInteractive() has been called, but OnStartInteractive() was not called.")
        && Do(nameof(OnStopInteractive), () =>
        {
            var now = Enter(GameState.StoppedInteractive);
            // Starts timing a load only when none is under way; a running one keeps its type,
            // seconds and start.
            if (loadType == LoadType.None)
            {
                (loadType, loadSeconds, loadStart) = (LoadType.AfterStopInteractive, 0, now);
            }

            isInteractive = false;
            hooks.Raise(new StopInteractiveEventArgs());
            Track.RefreshAppLoadId(nameof(OnStopInteractive), analyticsTriggered: true);
        });

    /// <summary>
    /// Needs an authenticated user, since authenticatedSnid must be set. The old session is closed
    /// before the offline status changes, so the new status applies from the new session on.
    /// </summary>
    public override bool OnRenewSession(bool isOffline) =>
        IsReady(nameof(OnRenewSession)) & Preconditions.False(authenticatedSnid is null, "OnRenewSession() has been called without calling OnUserAuthenticated() first.")
        && Do(nameof(OnRenewSession), () =>
        {
            RenewSession(state.UtcNow, isClosed: true);
            (state.IsOffline, active) = (isOffline, state.UtcNow);
            RecordPotentialEndOfSession();
            hooks.Raise(new RenewSessionEventArgs(isOffline));
            Track.RefreshAppLoadId(nameof(OnRenewSession), analyticsTriggered: true);
        });

    public override bool SetOfflineStatus(bool isOffline) => IsReady(nameof(SetOfflineStatus)) && Do(nameof(SetOfflineStatus), () => state.IsOffline = isOffline);

    /// <summary>
    /// Unlike its neighbours it doesn't ask IsReady, as the phase is mere state that later
    /// statistics read. Telemetry takes it when an operation begins.
    /// </summary>
    public override bool SetGamePhase(GamePhase phase) => Do(nameof(SetGamePhase), () => state.CurrentGamePhase = phase);

    /// <summary>
    /// Null becomes an empty string, so that CurrentUserData can serve as part of a dictionary key
    /// without a null case.
    /// </summary>
    public override bool SetUserData(string? userData) => Do(nameof(SetUserData), () => state.CurrentUserData = userData ?? "");

    public override bool OnSetGameLanguage(string inGameLanguage, string? localeType = null) =>
        IsReady(nameof(OnSetGameLanguage)) & IsGiven(inGameLanguage, "OnSetGameLanguage() has been called with an empty or null inGameLocale.")
        && Do(nameof(OnSetGameLanguage), () =>
        {
            // The sampler governs all three reports together: the language, the count and the
            // event are sent as a set or not at all. The hook below is raised in either case.
            if (sampler.ShouldTrack(new GameLanguageSamplerEventArgs()))
            {
                // Without a locale type the language counts as that of the game's interface. The
                // count and the event below share this type.
                var type = string.IsNullOrEmpty(localeType) ? QTrackGameLocaleEvent.LocaleTypeGameUiLang : localeType;
                Follow(Track.LogLanguage(inGameLanguage, taxonomy: new Taxonomy("game_locale"), isChanged: true), "LogLanguage", inGameLanguage);
                Follow(Track.LogCount("locale", 1, new Taxonomy(inGameLanguage, type)), "LogCount", "locale");
                LogEvent(new QTrackGameLocaleEvent { LocaleType = type, Locale = inGameLanguage }.ToTrackEvent()).DiscardErrors();
            }

            hooks.Raise(new SetGameLanguageEventArgs(inGameLanguage));
        });

    public override bool Count(string counter, int value, IEnumerable<string?>? parameters = null) =>
        IsReady(nameof(Count)) & IsGiven(counter, "Count() has been called with an empty or null counter.") && Do("OnCount", () =>
        {
            // Copied into an array once, because the sequence may be lazy: the sampler, the
            // taxonomy and the hook then see the same values, and it is enumerated a single time.
            // Null becomes an empty array.
            string?[] given = [.. parameters ?? []];
            if (sampler.ShouldTrack(new CountSamplerEventArgs(counter, given)))
            {
                // The first five parameters fill the five levels, and missing or blank ones become
                // null. A sixth reaches only the sampler and the hook.
                var taxonomy = new Taxonomy(GetSafe(given, 0), GetSafe(given, 1), GetSafe(given, 2), GetSafe(given, 3), GetSafe(given, 4));
                Follow(Track.LogCount(counter, value, taxonomy, SessionId), "LogCount", counter);
            }

            hooks.Raise(new CountEventArgs(counter, value, given));
        });

    public override bool OnGameAction(string gameAction, int value, IEnumerable<string?>? parameters = null) =>
        IsReady(nameof(OnGameAction)) & IsGiven(gameAction, "OnGameAction() has been called with an empty or null gameAction.") && Do(nameof(OnGameAction), () =>
        {
            string?[] given = [.. parameters ?? []];
            if (sampler.ShouldTrack(new GameActionSamplerEventArgs(gameAction, given)))
            {
                // The action takes the first level itself, which leaves room for four parameters
                // instead of the five in Count.
                var taxonomy = new Taxonomy(gameAction, GetSafe(given, 0), GetSafe(given, 1), GetSafe(given, 2), GetSafe(given, 3));
                Follow(Track.LogCount("game_actions", value, taxonomy, SessionId), "LogCount", "game_actions");
            }

            hooks.Raise(new GameActionEventArgs(gameAction, value, given));
        });

    public override bool OnLevelUp(string level) =>
        IsReady(nameof(OnLevelUp)) & IsGiven(level, "OnLevelUp() has been called with an empty or null level.") && Do(nameof(OnLevelUp), () =>
        {
            if (sampler.ShouldTrack(new LevelUpSamplerEventArgs()))
            {
                // The tracker gets the level as a number, while the hook gets the text as the
                // caller gave it.
                Follow(Track.LogLevel(StringUtil.ParseInt(level, -1)), "LogLevel", level);
            }

            hooks.Raise(new LevelUpEventArgs(level));
        });

    /// <summary>
    /// The name may be null: it isn't checked, and it goes as it is to the sampler, the taxonomy
    /// and the hook.
    /// </summary>
    public override bool OnTutorialCompleted(string? tutorialName) => IsReady(nameof(OnTutorialCompleted)) && Do(nameof(OnTutorialCompleted), () =>
    {
        if (sampler.ShouldTrack(new TutorialCompletedSamplerEventArgs(tutorialName)))
        {
            Follow(Track.LogCount("game_actions", 1, new Taxonomy(tutorialName), "TutorialComplete"), "LogCount", "game_actions");
        }

        hooks.Raise(new TutorialCompletedEventArgs(tutorialName));
    });

    public override bool OnUserRegistered(Snid snid) => IsReady(nameof(OnUserRegistered)) && Do(nameof(OnUserRegistered), () =>
    {
        // Sent without asking the sampler, so each registration that passes IsReady is counted.
        Follow(Track.LogCount("game_actions", 1, new Taxonomy(snid.ToString()), "Registration"), "LogCount", "game_actions");
        hooks.Raise(new UserRegisteredEventArgs(snid));
    });

    /// <summary>
    /// Asks IsOpen instead of IsReady, so that a crash can be reported before the start. The body
    /// must therefore cope with a session that doesn't exist yet.
    /// </summary>
    public override bool OnCrash(string? crashInfo) => IsOpen(nameof(OnCrash)) && Do(nameof(OnCrash), () =>
    {
        var text = string.IsNullOrEmpty(crashInfo) ? "None" : crashInfo;
        // Without a session start the duration is 0; subtracting the default date would give some
        // two thousand years.
        var seconds = sessionStart == default ? 0 : (state.UtcNow - sessionStart).TotalSeconds;
        if (state.LogServiceFacade is { } log)
        {
            log.LogCrash(state.Describe(new LogCrashBuilder { Category = "crash", CrashInfo = text, SessionDuration = seconds }));
        }
        else
        {
            // Without a log service the crash becomes a count whose value is the session's length
            // in whole seconds, so 59.9 is sent as 59.
            Follow(Track.LogCount("crash", (long)seconds, new Taxonomy("error", Genus: Settings.AppVersion), text), "LogCount", "crash");
        }

        RecordPotentialEndOfSession();
        // Guarded because this method may run before the start, unlike OnRenewSession and
        // OnStopInteractive, which have passed IsReady when they refresh the id.
        if (state.HasStarted)
        {
            Track.RefreshAppLoadId(nameof(OnCrash), analyticsTriggered: true);
        }

        hooks.Raise(new CrashEventArgs(text));
    });

    /// <summary>
    /// The time must be marked as UTC and lie after state.UtcNow; a local or unspecified time is
    /// refused even if it is in the future, and so is the present moment. The comparison looks only
    /// at the clock value, not at the kind, so the kind has to be checked as well.
    /// </summary>
    public override bool OnLocalNotificationScheduled(string templateName, string notificationId, DateTime utcDeliveryTime) =>
        IsNotification(nameof(OnLocalNotificationScheduled), templateName, notificationId)
        & Preconditions.False(
            utcDeliveryTime.Kind != DateTimeKind.Utc || utcDeliveryTime <= state.UtcNow,
            "OnLocalNotificationScheduled() has been called with a deliveryTime not in the future or not UTC.")
        && Do(nameof(OnLocalNotificationScheduled), () =>
        {
            // Passes the message call as a function, so that LogNotification can ask the sampler
            // first and build the taxonomy and the receivers once for the message.
            LogNotification(templateName, notificationId, QTrackDeviceNotificationAction.StatusScheduled, (taxonomy, receivers) =>
                Track.LogMessage(receivers, LocalNotification, overrideFromTime: utcDeliveryTime, overrideTaxonomy: taxonomy, status: "c:scheduled"));
            hooks.Raise(new LocalNotificationScheduledEventArgs(templateName, notificationId, utcDeliveryTime));
        });

    public override bool OnLocalNotificationCanceled(string templateName, string notificationId) =>
        IsNotification(nameof(OnLocalNotificationCanceled), templateName, notificationId) && Do(nameof(OnLocalNotificationCanceled), () =>
        {
            LogNotification(templateName, notificationId, QTrackDeviceNotificationAction.StatusCancelled, (taxonomy, receivers) =>
                Track.LogMessage(receivers, LocalNotification, overrideTaxonomy: taxonomy, status: "d:canceled"));
            hooks.Raise(new LocalNotificationCanceledEventArgs(templateName, notificationId));
        });

    public override bool OnLocalNotificationClicked(string templateName, string notificationId) =>
        IsNotification(nameof(OnLocalNotificationClicked), templateName, notificationId) && Do(nameof(OnLocalNotificationClicked), () =>
        {
            // A click names no receivers, so the second argument is ignored. The taxonomy, from
            // template and notification id, is built as for the scheduled and canceled messages.
            LogNotification(templateName, notificationId, QTrackDeviceNotificationAction.StatusClicked, (taxonomy, _) =>
                Track.LogMessageClick(null, overrideChannel: LocalNotification, clickType1: "click", overrideTaxonomy: taxonomy));
            hooks.Raise(new LocalNotificationClickedEventArgs(templateName, notificationId));
        });

    public override bool OnPushNotificationClicked(string sendKey) =>
        IsReady(nameof(OnPushNotificationClicked)) & IsGiven(sendKey, "OnPushNotificationClicked() has been called with an empty or null sendKey.")
        && Do(nameof(OnPushNotificationClicked), () =>
        {
            // The sampler event carries no key, so the decision is the same kind for all push
            // notifications, unlike local ones, which are sampled by template.
            if (sampler.ShouldTrack(new PushNotificationSamplerEventArgs()))
            {
                Follow(Track.LogMessageClickSendKey(sendKey, "click"), "LogMessageClickSendKey", "");
            }

            hooks.Raise(new PushNotificationClickedEventArgs(sendKey));
        });

    /// <summary>
    /// All seven checks run, so one call can log several problems. The ?. makes a null
    /// transactionInfo fail as a missing id instead of throwing, and only then may the body use it
    /// with !. Prices and amounts must be above 0, which also refuses NaN, as a comparison with NaN
    /// is false.
    /// </summary>
    public override bool OnSuccessfulPurchase(
        TransactionInfo transactionInfo, string localCurrency, double priceInLocalCurrency, string gameCurrency, double amountOfGameCurrencyPurchased, double priceInUSD) =>
        IsReady(nameof(OnSuccessfulPurchase))
        & IsGiven(transactionInfo?.TransactionId, "Transaction info or transaction Id has not been set during OnSuccessfulPurchase() call.")
        & Preconditions.True(IsCurrency(localCurrency), "Currency '{0}' is not correct during OnSuccessfulPurchase() call.", localCurrency)
        & Preconditions.True(priceInLocalCurrency > 0, "Local currency price '{0}' must be strictly positive.", priceInLocalCurrency)
        & IsGiven(gameCurrency, "Game currency has not been set during OnSuccessfulPurchase() call.")
        & Preconditions.True(amountOfGameCurrencyPurchased > 0, "Amount of game currency '{0}' must be strictly positive.", amountOfGameCurrencyPurchased)
        & Preconditions.True(priceInUSD > 0, "Product price '{0}' must be strictly positive.", priceInUSD)
        && Do(nameof(OnSuccessfulPurchase), () =>
        {
            var id = transactionInfo!.TransactionId;
            Follow(
                Track.LogPayment((int)amountOfGameCurrencyPurchased, gameCurrency, Provider.Android, id, amount2: (int)priceInLocalCurrency), "LogPayment", id);
            hooks.Raise(new SuccessfulPurchaseEventArgs(
                transactionInfo, localCurrency, priceInLocalCurrency, gameCurrency, amountOfGameCurrencyPurchased, priceInUSD));
        });

    public override bool OnGameEconomyAction(
        string currency, string categoryAndFeaturePath, GameEconomy gameEconomy, double amount, double balanceAfter, double? paidAmountIfMixedSpend = null)
    {
        var isMixed = gameEconomy == GameEconomy.MixedSpend;
        // The | checks all run, but the || before ReadPath is essential: the path is trimmed only
        // after IsGiven has accepted it, as Trim on null would throw. ReadPath also yields the
        // taxonomy that the body below uses.
        if (!IsReady(nameof(OnGameEconomyAction))
            | !Preconditions.True(balanceAfter >= 0, "balanceAfter >= 0")
            | !IsGiven(currency, "Currency can't be null or empty.")
            | !IsGiven(categoryAndFeaturePath, "Category can't be null or empty.")
            | !Preconditions.True(isMixed || paidAmountIfMixedSpend is null, "paidAmountIfMixed can only be set for GameEconomy.MixedSpend.")
            | !Preconditions.True(!isMixed || paidAmountIfMixedSpend is not null, "paidAmountIfMixed should be set for GameEconomy.MixedSpend.")
            || ReadPath(categoryAndFeaturePath.Trim()) is not { } taxonomy)
        {
            return false;
        }

        return Do(nameof(OnGameEconomyAction), () =>
        {
            var path = categoryAndFeaturePath.Trim();
            if (sampler.ShouldTrack(new GameEconomyActionSamplerEventArgs(currency, path)))
            {
                // The paid share of the amount: none for Free, all of it for Paid, and the
                // caller's number for MixedSpend. The checks above have made sure that this number
                // is there.
                var paid = gameEconomy switch { GameEconomy.Free => 0, GameEconomy.Paid => amount, _ => paidAmountIfMixedSpend!.Value };
                // An amount of -5 in Free gives "free_spend" and 10 in Paid gives "paid_credit"; 0
                // counts as a credit. A mixed change is "mixed_spend" whatever its sign.
                var flow = isMixed ? "mixed_spend" : (gameEconomy == GameEconomy.Free ? "free_" : "paid_") + (amount < 0 ? "spend" : "credit");
                Follow(
                    Track.LogEconomy((int)amount, currency, taxonomy, currencyFlow: flow, amount2: paid, amount3: amount - paid, totalAmount: balanceAfter),
                    "LogEconomy",
                    "");
                // The same change goes out a second time as an event with balances before and
                // after, in whole numbers: the casts drop fractions toward zero.
                LogEvent(DescribeChange(currency, taxonomy, gameEconomy, (long)amount, (long)balanceAfter, (long)paid).ToTrackEvent()).DiscardErrors();
            }

            hooks.Raise(new GameEconomyActionEventArgs(currency, path, gameEconomy, amount, balanceAfter, paidAmountIfMixedSpend));
        });
    }

    private static bool IsGiven(string? text, string problem) => Preconditions.False(string.IsNullOrEmpty(text), problem);

    /// <summary>
    /// An index beyond the array and a null, empty or blank entry all give null; other text comes
    /// back trimmed. Callers can thus ask for a fixed number of levels whatever the length of the
    /// array.
    /// </summary>
    private static string? GetSafe(string?[] parameters, int index) =>
        parameters.ElementAtOrDefault(index)?.Trim() is { Length: > 0 } text ? text : null;

    /// <summary>
    /// The added blank pins the match to the end of a code, and with the length of 3 it can't
    /// straddle two codes. "EUR" is found as "EUR ", while "UR " would need two blanks in a row.
    /// The list must therefore end with a blank too, or its last code would be refused. Case
    /// matters: "eur" fails.
    /// </summary>
    private static bool IsCurrency(string? code) => code is { Length: 3 } && IsoCurrencies.Contains(code + " ", StringComparison.Ordinal);

    /// <summary>Null, and a failed check in the log, for a bad path.</summary>
    private static Taxonomy? ReadPath(string path)
    {
        // Splits off the feature: "shop/gems@sale" gives "shop/gems" and "sale", and no "@" gives
        // one part. The checks below are joined by ||, so only the first problem is logged. A
        // backslash is refused before the "@" but not after it.
        var parts = path.Split('@');
        if (!Preconditions.False(path.StartsWith('@'), "Category should be set, even if there is an @feature name.")
            || !Preconditions.False(parts.Length > 2, "Category can contain only at most one '@featureName'.")
            || !Preconditions.False(parts[0].Contains('\\'), @"Category should be using '/' and not '\'."))
        {
            return null;
        }

        var levels = parts[0].Split('/');
        return IsGiven(GetSafe(levels, 0), "Non empty top category should be provided.")
            ? new Taxonomy(GetSafe(levels, 0), GetSafe(levels, 1), GetSafe(levels, 2), GetSafe(levels, 3), parts.Length == 2 ? "@" + parts[1] : null)
            : null;
    }

    private static QTrackGameEconomyAction DescribeChange(string currency, Taxonomy source, GameEconomy economy, long amount, long after, long paid)
    {
        // Works back from the balance after the change. Free, amount -30 and after 70, gives a
        // start of 100; Paid does the same on the paid side, and the side not involved is 0. A
        // mixed spend takes the paid side to be used up: with paid -10 it goes from 10 to 0, and
        // the free side from 70 + 30 - 10 = 90 to 70, so the totals again run from 100 to 70. This
        // needs a paid share that is negative when spent, like the amount.
        var (flow, paidStart, paidEnd, freeStart, freeEnd) = economy switch
        {
            GameEconomy.Free => (QTrackGameEconomyAction.CurrencyFlowFree, 0L, 0L, after - amount, after),
            GameEconomy.Paid => (QTrackGameEconomyAction.CurrencyFlowPaid, after - amount, after, 0L, 0L),
            _ => (QTrackGameEconomyAction.CurrencyFlowMixed, Math.Max(0, -paid), 0L, after - amount + paid, after),
        };
        // The first three levels of the path become action, source type and source id; the fourth
        // level and the feature are not part of this event.
        return new QTrackGameEconomyAction
        {
            Currency = currency,
            Amount = amount,
            Action = source.Kingdom,
            SourceType = source.Phylum,
            SourceId = source.Class,
            CurrencyFlow = flow,
            PaidStartingBalance = paidStart,
            PaidEndingBalance = paidEnd,
            FreeStartingBalance = freeStart,
            FreeEndingBalance = freeEnd,
            GameCurrencyCategory = economy.ToString(),
            PaidAmountIfMixedSpend = economy == GameEconomy.MixedSpend ? paid : 0,
            TotalStartingBalance = paidStart + freeStart,
            TotalEndingBalance = paidEnd + freeEnd,
        };
    }

    /// <summary>
    /// One message covers both texts, so the log doesn't tell which of them was empty. The
    /// operation's name is put in for the method that called.
    /// </summary>
    private bool IsNotification(string operation, string templateName, string notificationId) =>
        IsReady(operation) & Preconditions.False(
            string.IsNullOrEmpty(templateName) || string.IsNullOrEmpty(notificationId),
            $"{operation}() has been called with an empty or null templateName or notificationId.");

    private void LogNotification(string templateName, string notificationId, string status, Func<Taxonomy, IReadOnlyList<Qid>, Task<Result>> log)
    {
        // Returning here skips the message and the event, but not the hook, which the calling
        // method raises afterwards.
        if (!sampler.ShouldTrack(new LocalNotificationSamplerEventArgs(templateName)))
        {
            return;
        }

        // Read once, so that the receiver and the sender below come from the same session. There
        // may be none: then the list of receivers is empty, the sender is the default id and the
        // source channel is null.
        var session = serviceClient.Session;
        Follow(log(new Taxonomy("game_client", Family: $"{templateName}|{notificationId}"), session is null ? [] : [session.Qid]), "LogMessage", LocalNotification);
        LogEvent(new QTrackScheduledNotificationAction
        {
            Sender = session?.PlayerId ?? default,
            SourceChannel = session?.Snid.ToString(),
            TemplateName = templateName,
            TemplateId = notificationId,
            Status = status,
        }.ToTrackEvent()).DiscardErrors();
    }
}

/// <summary>The analytics service for a program without a container. The package owns its parts.</summary>
public sealed class AnalyticsPackage : AnalyticsPackageBase, IDisposable
{
    private readonly AnalyticsHooks hooks = new();
    private readonly AnalyticsSampler sampler;
    private readonly AnalyticsTelemetry telemetry;
    private readonly AnalyticsService service;

    public AnalyticsPackage(
        AnalyticsSettings settings,
        TrackPackageBase trackPackage,
        PreferencesBase preferences,
        ServicesCommonPackageBase servicesCommon,
        IApplicationLifecycleConsumer lifecycle,
        TrackingConsent consent)
    {
        // One state for telemetry and service: a phase or user data set through the service is
        // what telemetry stores with its next operation. The package keeps no reference of its
        // own.
        var state = new SharedState(settings, trackPackage.Service, preferences, consent);
        sampler = new AnalyticsSampler(settings.TrackNonCritical);
        // The order follows the needs of the constructors: telemetry takes the state and the
        // hooks, and the service takes both of these as well as the sampler and telemetry.
        telemetry = new AnalyticsTelemetry(state, hooks);
        service = new AnalyticsService(state, hooks, sampler, telemetry, servicesCommon.Client, lifecycle, DeviceInformation.Get());
    }

    public override AnalyticsServiceBase AnalyticsService => service;

    public override AnalyticsHooksBase AnalyticsHooks => hooks;

    public override AnalyticsSamplerBase AnalyticsSampler => sampler;

    public override AnalyticsTelemetryBase AnalyticsTelemetry => telemetry;

    public void Dispose()
    {
        // The reverse of the order of creation: the service goes first because it was given the
        // other three, and the hooks go last because service and telemetry raise them. The
        // packages, preferences and lifecycle passed to the constructor are left to the caller.
        service.Dispose();
        telemetry.Dispose();
        sampler.Dispose();
        hooks.Dispose();
    }
}

/// <summary>Measures calls of the program's own: how long they take, and how they end.</summary>
public sealed class AnalyticsTelemetryWrapper(AnalyticsTelemetryBase analyticsTelemetry, string? telemetryUserData)
{
    /// <summary>The returned task ends as the given one does.</summary>
    public Task<T> WrapWithTelemetry<T>(string methodId, Task<T> task)
        where T : Result
    {
        // Asked once, when the task is handed over: a task wrapped before the start stays
        // unmeasured even if telemetry becomes active while it runs. The caller gets the very task
        // it passed in, measured or not.
        if (analyticsTelemetry.IsActive)
        {
            Analytics.AnalyticsTelemetry.Measure(analyticsTelemetry, methodId, telemetryUserData, task);
        }

        return task;
    }

    /// <summary>
    /// A plain task has no Result to judge, so a follow-up task supplies a success, and the generic
    /// overload can measure that. When telemetry is active the caller therefore gets the follow-up
    /// rather than the given task, and should await the one returned; otherwise the given task
    /// comes back as it is.
    /// </summary>
    public Task WrapWithTelemetry(string methodId, Task task) =>
        analyticsTelemetry.IsActive ? WrapWithTelemetry(methodId, task.CallbackOrForwardErrors(static _ => Result.Success())) : task;
}
