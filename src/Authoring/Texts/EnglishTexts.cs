using Spirefold.Authoring.Screens;

namespace Spirefold.Authoring;

/// <summary>American English, which every translation follows. Bundles are in alphabetical order; the large ones have files of their own.</summary>
internal static class EnglishTexts
{
    public static LocaleTexts All { get; } = new()
    {
        ["BattlePass"] = TaskTexts.Bundle,
        ["Building"] = BuildingTexts.Bundle,
        ["Currency"] = RecordTexts.Currency,

        ["Dialogs"] = DialogTexts.Bundle,
        ["Enhancements"] = ProjectTexts.Bundle,

        ["FTUE"] = LessonTexts.Bundle,
        ["Game"] = ScreenTexts.Game,
        ["Heroes"] = HeroTexts.Bundle,
        ["Items"] = ScreenTexts.Items,
        ["LootPack"] = RecordTexts.LootPack,
        ["MainScreen"] = ScreenTexts.MainScreen,
        ["Notifs"] = ScreenTexts.Notifs,

        // Patterns for dates and times: d, dd = day; m, mm = month, M = its name; yyyy = year;
        // g, h = hour up to 12, G, H = up to 24; i = minutes; s, ss = seconds; A = AM or PM.
        ["QLocDateTimeFormats"] = new()
        {
            ["currency"] = "${n}",
            ["date"] = "{M} {d}, {yyyy}",

            // From which number on, what one unit is, and how it looks; the largest first.
            ["shortNumber"] = "10000000000|1000000000|{n}B,10000000|1000000|{n}M,10000|1000|{n}K",
            ["time"] = "{g}:{i} {A}",

            ["RELTIME_AGO"] = "{time} ago",
            ["RELTIME_AGO_DAY"] = "singular:{n} day|plural:{n} days",
            ["RELTIME_AGO_HRS"] = "singular:{n} hour|plural:{n} hours",
            ["RELTIME_AGO_MIN"] = "singular:{n} minute|plural:{n} minutes",
            ["RELTIME_AGO_MTH"] = "singular:{n} month|plural:{n} months",
            ["RELTIME_AGO_SEC"] = "singular:{n} second|plural:{n} seconds",
            ["RELTIME_AGO_WKS"] = "singular:{n} week|plural:{n} weeks",
            ["RELTIME_AGO_YRS"] = "singular:{n} year|plural:{n} years",

            ["RELTIME_BLANK"] = "{time}",
            ["RELTIME_BLANK_DAY"] = "singular:{n} day|plural:{n} days",
            ["RELTIME_BLANK_HRS"] = "singular:{n} hour|plural:{n} hours",
            ["RELTIME_BLANK_MIN"] = "singular:{n} minute|plural:{n} minutes",
            ["RELTIME_BLANK_MTH"] = "singular:{n} month|plural:{n} months",
            ["RELTIME_BLANK_SEC"] = "singular:{n} second|plural:{n} seconds",
            ["RELTIME_BLANK_WKS"] = "singular:{n} week|plural:{n} weeks",
            ["RELTIME_BLANK_YRS"] = "singular:{n} year|plural:{n} years",

            ["RELTIME_IN"] = "in {time}",
            ["RELTIME_IN_DAY"] = "singular:{n} day|plural:{n} days",
            ["RELTIME_IN_HRS"] = "singular:{n} hour|plural:{n} hours",
            ["RELTIME_IN_MIN"] = "singular:{n} minute|plural:{n} minutes",
            ["RELTIME_IN_MTH"] = "singular:{n} month|plural:{n} months",
            ["RELTIME_IN_SEC"] = "singular:{n} second|plural:{n} seconds",
            ["RELTIME_IN_WKS"] = "singular:{n} week|plural:{n} weeks",
            ["RELTIME_IN_YRS"] = "singular:{n} year|plural:{n} years",

            ["RELTIME_MEDIUM_DAY"] = "singular:{n} day|plural:{n} days",
            ["RELTIME_MEDIUM_HRS"] = "singular:{n} hr|plural:{n} hrs",
            ["RELTIME_MEDIUM_MIN"] = "singular:{n} min|plural:{n} min",
            ["RELTIME_MEDIUM_MTH"] = "singular:{n} mo|plural:{n} mo",
            ["RELTIME_MEDIUM_SEC"] = "singular:{n} sec|plural:{n} sec",
            ["RELTIME_MEDIUM_WKS"] = "singular:{n} wk|plural:{n} wks",
            ["RELTIME_MEDIUM_YRS"] = "singular:{n} yr|plural:{n} yrs",

            ["RELTIME_SHORT_DAY"] = "singular:{n}d|plural:{n}d",
            ["RELTIME_SHORT_HRS"] = "singular:{n}h|plural:{n}h",
            ["RELTIME_SHORT_MIN"] = "singular:{n}m|plural:{n}m",
            ["RELTIME_SHORT_MTH"] = "singular:{n}mo|plural:{n}mo",
            ["RELTIME_SHORT_SEC"] = "singular:{n}s|plural:{n}s",
            ["RELTIME_SHORT_WKS"] = "singular:{n}w|plural:{n}w",
            ["RELTIME_SHORT_YRS"] = "singular:{n}y|plural:{n}y",
        },

        ["Rarity"] = RecordTexts.Rarity,
        [FixedWords.Bundle] = ScreenList.Texts,
        ["Startup"] = ScreenTexts.Startup,
        ["Store"] = ScreenTexts.Store,
        ["StoreEntry"] = RecordTexts.StoreEntry,
        ["Util"] = ScreenTexts.Util,
    };
}
