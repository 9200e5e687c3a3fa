/*
 * Offers typed records for purchases, friendships, gifts, languages and scheduled messages, and
 * the package properties that hand out modules for logging them. A record's ToTrackEvent turns its
 * properties into the named data of one schema and version. The modules handed out here all
 * receive the same shared state; the one for demographics also checks its record and fills in the
 * app id before logging. Data names such as kingdom and phylum are general, so what they hold can
 * only be read together with the schema.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

// Records that the library has for other programs. The game sends none of them by itself.

public abstract partial class QTrackPackageBase
{
    /// <summary>
    /// A property added here needs an override in QTrackPackage too, or that class no longer
    /// compiles.
    /// </summary>
    public abstract QTrackDemographics Demographics { get; }

    public abstract QTrackModule<QTrackGameEconomyAction> Economy { get; }

    public abstract QTrackModule<QTrackPlayerGraphAction> Graph { get; }

    public abstract QTrackModule<QTrackGuildEvent> Guilds { get; }

    public abstract QTrackModule<QTrackInAppPurchaseEvent> InAppPurchase { get; }

    /// <summary>The device's language, or the game's.</summary>
    public abstract QTrackModule<QTrackEvent> Locale { get; }

    public abstract QTrackModule<QTrackDeviceNotificationAction> Messaging { get; }

    public abstract QTrackModule<QTrackPlayerGiftAction> Social { get; }
}

public sealed partial class QTrackPackage
{
    /// <summary>
    /// Each read makes a new module, here and in the properties below, so two reads give different
    /// objects. What must outlast one module belongs in sharedState, which they all receive.
    /// </summary>
    public override QTrackDemographics Demographics => new(sharedState);

    public override QTrackModule<QTrackGameEconomyAction> Economy => new(sharedState);

    public override QTrackModule<QTrackPlayerGraphAction> Graph => new(sharedState);

    public override QTrackModule<QTrackGuildEvent> Guilds => new(sharedState);

    public override QTrackModule<QTrackInAppPurchaseEvent> InAppPurchase => new(sharedState);

    /// <summary>
    /// The device and game locale records share no closer type than QTrackEvent, so the compiler
    /// accepts any other record here too.
    /// </summary>
    public override QTrackModule<QTrackEvent> Locale => new(sharedState);

    public override QTrackModule<QTrackDeviceNotificationAction> Messaging => new(sharedState);

    public override QTrackModule<QTrackPlayerGiftAction> Social => new(sharedState);
}

/// <summary>Takes only records that say where they come from. The app is always this one.</summary>
public sealed class QTrackDemographics(QTrackSharedState sharedState) : QTrackModule<QTrackPlayerDemographicsData>(sharedState)
{
    public override bool LogEvent(QTrackPlayerDemographicsData? record)
    {
        // A null record skips the check and the app id and goes to the base unchanged, which
        // decides the result.
        if (record is { } given)
        {
            // Only null counts as missing. Such a record is dropped before the base sees it, and
            // the caller learns of it by the false returned.
            if (given.GetChannel() is null)
            {
                Log<QTrackDemographics>.Info("QTrackPlayerDemographics: LogEvent required field missing");
                return false;
            }

            // Replaces any app id that the caller has set.
            given.SourceAppId = SharedState.Settings.AppId;
        }

        return base.LogEvent(record);
    }
}

/// <summary>Friendships and invitations.</summary>
public sealed class QTrackPlayerGraphAction : QTrackEvent
{
    public const string GroupInvite = "invite";
    public const string GroupBond = "bond";
    public const string ActionCreated = "created";
    public const string ActionAccepted = "accepted";
    public const string ActionViewed = "viewed";
    public const string ActionDeleted = "deleted";

    public Pid Sender { get; set; }

    public Pid[]? Recipients { get; set; }

    public string? Action { get; set; }

    public string? Group { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// The recipients go to the builder as an array, the sender as text. Group goes through
    /// DatumIfSet, while Action is handed over even when it is null.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("message.friend_list", "1.0.1")
        .Datum("fromPlayerId", Sender.ToString())
        .Datum("targetPlayerIds", Recipients)
        .Datum("overrideFamily", Action)
        .Datum("channel", "game_client")
        .DatumIfSet("overrideKingdom", Group)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>Who takes the money. Its text is always upper case.</summary>
public sealed record PaymentProvider
{
    /// <summary>
    /// Invariant rules keep the result independent of the device's language; Turkish ones would
    /// give kindle a dotted capital I. Records compare by value, so a provider made from "kindle"
    /// equals KINDLE. Null throws.
    /// </summary>
    public PaymentProvider(string provider) => Provider = provider.ToUpperInvariant();

    /// <summary>
    /// These are ready-made values, not a closed list: the constructor is public, so callers can
    /// name other providers.
    /// </summary>
    public static PaymentProvider AMAZON { get; } = new("AMAZON");

    public static PaymentProvider APPLE { get; } = new("APPLE");

    public static PaymentProvider APPLE_ITUNES { get; } = new("APPLE_ITUNES");

    public static PaymentProvider FACEBOOK { get; } = new("FACEBOOK");

    public static PaymentProvider FB_CREDITS { get; } = new("FB_CREDITS");

    public static PaymentProvider GAME_CARD { get; } = new("GAME_CARD");

    public static PaymentProvider GOOGLE_IAB { get; } = new("GOOGLE_IAB");

    public static PaymentProvider GOOGLE_PLAY { get; } = new("GOOGLE_PLAY");

    public static PaymentProvider ITUNES { get; } = new("ITUNES");

    public static PaymentProvider KINDLE { get; } = new("KINDLE");

    public static PaymentProvider MICROSOFT { get; } = new("MICROSOFT");

    public static PaymentProvider PAYMENTECH { get; } = new("PAYMENTECH");

    public static PaymentProvider PAYMENTECH_INTL { get; } = new("PAYMENTECH_INTL");

    public static PaymentProvider PAYPAL_EXO { get; } = new("PAYPAL_EXO");

    public static PaymentProvider STRIPE { get; } = new("STRIPE");

    public string Provider { get; }

    /// <summary>
    /// Gives the bare text, such as STRIPE, where a record would otherwise print its type and
    /// property names as well.
    /// </summary>
    public override string ToString() => Provider;
}

public sealed class QTrackInAppPurchaseEvent : QTrackEvent
{
    /// <summary>
    /// ToTrackEvent reads Provider from this without a null check, so the compiler is made to
    /// insist on it when the event is created.
    /// </summary>
    public required PaymentProvider PaymentProvider { get; init; }

    public string? CurrencyPurchased { get; set; }

    public long AmountPurchased { get; set; }

    public string? IAPName { get; set; }

    public double PackagePrice { get; set; }

    public string? ProviderTransactionId { get; set; }

    public long PaymentsReceiptId { get; set; }

    public string? LocalCurrencyCode { get; set; }

    public double LocalAmount { get; set; }

    public double EstimatedUSDAmount { get; set; }

    public string? Status { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// amount1 is how much was bought, not a price. The money figures are PackagePrice in phylum,
    /// LocalAmount in local_amount and the dollar estimate in amount2. They are neither converted
    /// nor compared with each other, and one left unset is handed on as 0.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("payment.payment_iap", "1.0.0")
        .Datum("provider", PaymentProvider.Provider)
        .Datum("currency1", CurrencyPurchased)
        .Datum("amount1", AmountPurchased)
        .Datum("kingdom", IAPName)
        .Datum("phylum", PackagePrice)
        .Datum("transId", ProviderTransactionId)
        .Datum("receiptId", PaymentsReceiptId)
        .Datum("local_currency_code", LocalCurrencyCode)
        .Datum("local_amount", LocalAmount)
        .Datum("amount2", EstimatedUSDAmount)
        .Datum("status", Status)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

public sealed class QTrackDeviceLocaleEvent : QTrackEvent
{
    public string? Locale { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("count.device_locale", "1.0.0")
        .Datum("counter", "locale")
        .Datum("kingdom", Locale)
        .Datum("phylum", "device_platform_lang")
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

public sealed class QTrackGameLocaleEvent : QTrackEvent
{
    public const string LocaleTypeGameUiLang = "game_ui_lang";
    public const string LocaleTypeGameBoardLang = "gameboard_lang";

    public string? LocaleType { get; set; }

    public string? Locale { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// Shares the counter locale with QTrackDeviceLocaleEvent but has its own schema, and phylum
    /// comes from the caller instead of being fixed. Locale de with LocaleTypeGameUiLang gives
    /// kingdom de and phylum game_ui_lang.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("count.game_locale", "1.0.0")
        .Datum("counter", "locale")
        .Datum("kingdom", Locale)
        .Datum("phylum", LocaleType)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>A message that waits for its time.</summary>
public sealed class QTrackScheduledNotificationAction : QTrackDeviceNotificationAction
{
    public string? TemplateId { get; set; }

    public string? TemplateName { get; set; }

    public string? CampaignId { get; set; }

    public string? CampaignName { get; set; }

    public string? InstanceId { get; set; }

    public string? SendKey { get; set; }

    /// <summary>
    /// Builds the whole record itself without calling the base, so a datum added to the base's
    /// record does not appear here. Ids and names are joined: 12 and Welcome give 12:Welcome, and
    /// with neither set a lone colon still goes out.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("message.messaging_notification_scheduled", "1.0.0")
        .Datum("fromPlayerId", Sender.ToString())
        .Datum("channel", SourceChannel)
        .Datum("overrideFamily", $"{TemplateId}:{TemplateName}")
        .Datum("overrideClass", $"{CampaignId}:{CampaignName}")
        .Datum("overrideGenus", InstanceId)
        .Datum("overrideKingdom", "scheduled")
        .Datum("status", Status)
        .DatumIfSet("sendKey", SendKey)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>A present from one player to another.</summary>
public class QTrackPlayerGiftAction : QTrackEvent
{
    public const string RelationshipTypeFriend = "friend";
    public const string RelationshipTypeGuild = "guild";
    public const string RelationshipTypeAlly = "ally";
    public const string RelationshipTypeNone = "none";

    public string? RelationshipType { get; set; }

    public string? Gift { get; set; }

    public long Amount { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// QTrackInAppGiftingEvent inherits this, so a change here alters its record as well. A
    /// RelationshipType left null is not turned into none; the caller has to set
    /// RelationshipTypeNone.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("social.gifts", "1.0.1")
        .Datum("action", "gift")
        .Datum("kingdom", RelationshipType)
        .Datum("phylum", Gift)
        .Datum("amount", Amount)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>The older name of the same record.</summary>
public sealed class QTrackInAppGiftingEvent : QTrackPlayerGiftAction;
