using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>What a task of the season asks for.</summary>
internal static class Tasks
{
    private static readonly Icon Balloon = new("")
    {
        { Theme.Warning, new Outline().Circle(12, 15, 8).Rounded(1, (5, 11.4f), (12, 5), (19, 11.4f)) },
        { Color.Rgb(0xFFF1DC), new Outline().Ellipse(12, 15, 2.8f, 8) },
        { Color.Rgb(0x9A6B47), new Outline().Box(9.4f, 0.8f, 5.2f, 4, 0.8f).Line(0.7f, (9.8f, 4.4f), (8.6f, 8.2f)).Line(0.7f, (14.2f, 4.4f), (15.4f, 8.2f)) },
    };

    private static readonly Icon Person = new("") { { Icons.Citizen, 0, 0, 24, Color.Rgb(0x3F8FA8) } };

    public static IEnumerable<Icon> All =>
    [
        CityIcons.Fox.Named("icon_task_fox"),
        CityIcons.Bird.Named("icon_task_dove"),
        CityIcons.Deer.Named("icon_task_deer"),
        new("icon_task_COLLECT_CRITTERS") { { CityIcons.Paw, 0, 0, 24, Theme.Accent } },
        Balloon.Named("icon_task_COLLECT_FROM_BALLOONS"),
        Marked("COLLECT_FROM_CARS", CityIcons.Car, Icons.Coin),
        Marked("FUND_PROJECT", CityIcons.Office, CityIcons.Token("", Color.Rgb(0xF7C948))),
        Marked("GAIN_CITY_SCORE", CityIcons.House, Pictures.Cup),
        Marked("GAIN_POPULATION", Person, Sign(Icons.Plus, Theme.Good)),
        new("icon_task_MERGE") { { CityIcons.House, 0, 10, 13 }, { CityIcons.House, 11, 10, 13 }, { Icons.Up, 7, 0, 10, Theme.Good } },
        CityIcons.Ball.Named("icon_task_PLAY_MINIGAME"),
        Marked("PLAY_MINIGAME_VISIT", CityIcons.Ball, CityIcons.Pin),
        Marked("LEVEL_UP_HERO", Person, Icons.Star),
        Marked("START_HERO_ACTION", Person, Sign(Icons.Play, Theme.Accent)),
        Marked("FINISH_HERO_ACTION", Person, Sign(Icons.Check, Theme.Good)),
        CityIcons.Pin.Named("icon_task_VISIT"),
        Marked("VISIT_LIKE", CityIcons.House, Icons.Heart),
    ];

    private static Icon Sign(Icon sign, Color ground) => new("") { { ground, new Outline().Circle(12, 12, 12) }, { sign, 4.4f, 4.4f, 15.2f } };

    private static Icon Marked(string task, Icon what, Icon mark) => new($"icon_task_{task}") { { what, 0, 3.4f, 20 }, { mark, 12, 0, 12 } };
}
