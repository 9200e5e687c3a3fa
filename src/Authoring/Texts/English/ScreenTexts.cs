using static Quarn.Content.QLocalization.LocText;

namespace Spirefold.Authoring;

/// <summary>Small bundles: the start, the main screen, reminders, the store.</summary>
internal static class ScreenTexts
{
    /// <summary>Comes with the program, and is there before any content.</summary>
    public static TextBundle Startup { get; } = new()
    {
        ["Authenticating"] = "Knocking at the gate",
        ["LoadingBlob"] = "Unrolling the map",
        ["CheckingForNewContent"] = "Looking for news",
        ["CheckingForCriticalUpdates"] = "Looking for repairs",
        ["LoadingContent"] = "Putting up houses",
        ["FetchingContentProgressTier0"] = "Fetching bricks: {current} of {total} MB",
        ["FetchingContentProgressTier1"] = "Fetching roofs: {current} of {total} MB",
        ["TechnicalDifficulties"] = "Something went wrong at the start.",
        ["TechnicalDifficulties2"] = "It went wrong again. Every file is checked now.",
        ["TryLoadingAnyway"] = "Start anyway",
        ["TryDownloadingAFix"] = "Look for a repair",
        ["TryAgain"] = "Try again",
        ["Leave"] = "Leave the game",
        ["Offline"] = "There is no connection.",
        ["OutOfStorage"] = "The disk is full.",
        ["UnauthorizedAccess"] = "The game can't write to its own folder.",
        ["OpenAlready"] = "Spirefold is open already. Close the other window first.",
        ["CorruptProgress"] = "Your saved city can't be read. Try again, or start anyway.",
        ["Force_Upgrade_Title"] = "There is a new version",
        ["Force_Upgrade_Message"] = "This one can't talk to the game server anymore.",
        ["Force_Upgrade_Upgrade_Button"] = "Get it",
    };

    private static string Linked(string words) => $"<color=#1F7FB8>{words}</color>";

    public static TextBundle MainScreen { get; } = new()
    {
        ["ExitGameConfirmationTitle"] = "Leave the city?",
        ["ExitGameConfirmationBody"] = "Everything is saved. Your city goes on earning while you are away.",
        ["ExitGameConfirmationUnsaved"] = "Your city can't be saved, as the disk may be full. What you did last would be lost.",
        ["ExitGameConfirmationLesson"] = "Your city is saved. This lesson starts over when you are back.",
        ["ExitGameConfirmButton"] = "Leave",
        ["ExitGameCancelButton"] = "Stay",
        ["Default_Wizard_Name"] = "Mayor",
        ["TOS_Title_NewInstall"] = "Welcome to Spirefold",
        ["TOS_Title_Update"] = "Our terms have changed",
        ["TOS_Body_NewInstall"] = $"By playing you accept our <link={{ToSUrl}}>{Linked("terms of service")}</link> and our <link={{PPUrl}}>{Linked("privacy policy")}</link>.",
        ["TOS_Body_Update"] = $"Please read the new <link={{ToSUrl}}>{Linked("terms of service")}</link> and <link={{PPUrl}}>{Linked("privacy policy")}</link>.",
        ["TimeSpan_"] = "now",
        ["TimeSpan_S"] = "{seconds}s",
        ["TimeSpan_M"] = "{minutes}m",
        ["TimeSpan_MS"] = "{minutes}m {seconds}s",
        ["TimeSpan_H"] = "{hours}h",
        ["TimeSpan_HS"] = "{hours}h {seconds}s",
        ["TimeSpan_HM"] = "{hours}h {minutes}m",
        ["TimeSpan_HMS"] = "{hours}h {minutes}m {seconds}s",
        ["TimeSpan_D"] = "{days} {dayToken}",
        ["TimeSpan_DS"] = "{days} {dayToken} {seconds}s",
        ["TimeSpan_DM"] = "{days} {dayToken} {minutes}m",
        ["TimeSpan_DMS"] = "{days} {dayToken} {minutes}m {seconds}s",
        ["TimeSpan_DH"] = "{days} {dayToken} {hours}h",
        ["TimeSpan_DHS"] = "{days} {dayToken} {hours}h {seconds}s",
        ["TimeSpan_DHM"] = "{days} {dayToken} {hours}h {minutes}m",
        ["TimeSpan_DHMS"] = "{days} {dayToken} {hours}h {minutes}m {seconds}s",
        ["TimeSpan_Days"] = Noun("day", "days"),
    };

    public static TextBundle Notifs { get; } = new()
    {
        ["LocalNotif_Retention1_Title"] = "Good morning, Mayor",
        ["LocalNotif_Retention1_Body"] = "Your people ask where you are.",
        ["LocalNotif_Retention2_Title"] = "Your city misses you",
        ["LocalNotif_Retention2_Body"] = "The grass is high, and your coins are waiting.",
        ["LocalNotif_Retention3_Title"] = "Still your city",
        ["LocalNotif_Retention3_Body"] = "We kept your chair warm.",
        ["LocalNotif_CoinWalletFull_Title"] = "The purse is full",
        ["LocalNotif_CoinWalletFull_Body"] = "Not one more coin fits in. Time to build!",
        ["LocalNotif_Pachinko_Title"] = "Game time",
        ["LocalNotif_Pachinko_Body"] = "The stadium is ready for the next game.",
        ["LocalNotif_PachinkoVisit_Title"] = "A game at a friend's",
        ["LocalNotif_PachinkoVisit_Body"] = "Other cities' stadiums have a game for you again.",
        ["LocalNotif_BasketballVisit_Title"] = "Elvary is waiting",
        ["LocalNotif_BasketballVisit_Body"] = "The arena next door has a ball for you.",
        ["LocalNotif_ProjectReady_Title"] = "A project is ready",
        ["LocalNotif_ProjectReady_Body"] = "{name} has all the points together.",
        ["LocalNotif_HeroAction_Title"] = "Ready to help",
        ["LocalNotif_HeroAction_Body"] = "One of your heroes is looking for work.",
        ["LocalNotif_MysteryBoxReady_Title"] = "It rattles",
        ["LocalNotif_MysteryBoxReady_Body"] = "A mystery box can be opened.",
        ["LocalNotif_BattlePassDailyTasksRefreshed_Title"] = "New tasks",
        ["LocalNotif_BattlePassDailyTasksRefreshed_Body"] = "Three of them, just for today.",
        ["LocalNotif_BattlePassNextTier_Title"] = "Nearly there",
        ["LocalNotif_BattlePassNextTier_Body"] = "One more task, and the next reward is yours.",
    };

    public static TextBundle Game { get; } = new() { ["NotificationTitle"] = "Spirefold" };

    public static TextBundle Items { get; } = new() { ["gold"] = Noun("{0} coin", "{0} coins") };

    public static TextBundle Util { get; } = new()
    {
        ["ObjectSingular"] = "{0}",
        ["ObjectPlural"] = "{0:plural}",
    };

    public static TextBundle Store { get; } = new()
    {
        ["store_entry_details_contains_exact"] = "You get",
        ["store_entry_details_contains_min_1"] = "The rarest it can hold",
        ["Cards"] = "{0} rewards",
        ["CardsLeft"] = "{0} left",
        ["OpenCrate"] = "Open",
        ["NextCard"] = "Next card",
        ["LastCard"] = "Done",
        ["EarnedIn"] = "Your city earns them in {0}.",
        ["AllAtOnce"] = "Or at once, for gems:",
        ["PartAtOnce"] = "Or a part of them at once, for gems:",
        ["EarnedSlowly"] = "Merge buildings, and your city earns more.",
        ["PurseTooSmall"] = "Your purse doesn't hold that much yet. Better buildings make it larger.",
    };
}
