using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>Cars from the side, in the colours of their models.</summary>
internal static class Vehicles
{
    private static readonly Color Pane = Color.Rgb(0xCFE8EF);
    private static readonly Color Tyre = Color.Rgb(0x3A3F48);
    private static readonly Color Rim = Color.Rgb(0xE9EEF1);
    private static readonly Color Lamp = Color.Rgb(0x3F8FE0);

    public static IEnumerable<Icon> All =>
    [
        Small("CarHatchback", 0xE2604A, 5, 17),
        Small("CarSaloon", 0x3F8FC0, 5.6f, 15.4f),
        Small("CarEstate", 0x4FA36A, 3.4f, 17),
        Small("CarSport", 0xF5B83D, 7, 14.4f, 16.6f),
        Small("CarTaxi", 0xF5C33B, 5.6f, 15.4f, extra: new("") { { Tyre, new Outline().Box(9, 18.6f, 4.4f, 2.2f, 0.6f) } }),
        Small("CarPolice", 0xC6D5DF, 5.6f, 15.4f, extra: new("") { { Lamp, new Outline().Box(9, 18.6f, 4.4f, 1.8f, 0.7f) }, { Color.Rgb(0x2F5F9A), new Outline().Box(1.4f, 8, 21.2f, 2.2f) } }),
        Open("CarPickup", 0x8A6A4C),
        Boxed("CarVan", 0xD3E2EA, 0x3F8FC0),
        Boxed("CarIce", 0xFFF1DC, 0xEE8FB0, new("") { { Color.Rgb(0xD9A05B), new Outline().Polygon((6.6f, 15), (9.4f, 15), (8, 11)) }, { Color.Rgb(0xEE8FB0), new Outline().Circle(8, 16, 2) } }),
        Boxed("CarMail", 0xF5C33B, 0x2F5F9A, new("") { { Color.White, new Outline().Box(4.6f, 12, 6.4f, 4.4f, 0.6f) }, { Tyre, new Outline().Line(0.7f, (5, 16), (7.8f, 13.8f), (10.6f, 16)) } }),
        Boxed("CarAmbulance", 0xDDE6EB, 0xE2604A, Cross(Theme.Warning)),
        Boxed("CarEngineer", 0xF0883C, 0x5F7C91, new("") { { Icons.Build, 4.2f, 10.6f, 7.4f, Color.White } }),
        Boxed("CarWaterWorks", 0x4FA3C5, 0x2F6F9A, new("") { { Color.White, new Outline().Circle(8, 13.2f, 2.2f).Polygon((6.2f, 14.4f), (9.8f, 14.4f), (8, 18)) } }),
        Boxed("CarLorry", 0xC79A63, 0x4FA36A),
        Long("CarSchoolBus", 0xF5B83D),
        Long("CarBookBus", 0x8F6FC0, new("") { { Color.White, new Outline().Rounded(0.4f, (7, 9), (12, 8), (17, 9), (17, 11.4f), (12, 10.4f), (7, 11.4f)) } }),
        Boxed("CarFireEngine", 0xD9462F, 0xD9462F, new("") { { Rim, new Outline().Line(1, (2.6f, 19.4f), (14, 19.4f)).Line(1, (2.6f, 17.6f), (14, 17.6f)).Line(0.8f, (4, 17.6f), (4, 19.4f)).Line(0.8f, (7, 17.6f), (7, 19.4f)).Line(0.8f, (10, 17.6f), (10, 19.4f)) }, { Lamp, new Outline().Box(17, 15.8f, 3, 1.6f, 0.6f) } }),
        Boxed("CarMovingTruckCompact", 0x7FB6D6, 0x3F8FA8, House()),
        Boxed("CarMovingTruck", 0x9BC46A, 0x4F8F4A, House()),
        Boxed("CarMovingTruckOversized", 0xE9A06A, 0xC9683C, House()),
    ];

    private static Icon House() => new("") { { Icons.Home, 4, 10.8f, 8, Color.White } };

    private static Icon Cross(Color color) => new("") { { color, new Outline().Box(7, 10.8f, 2.2f, 7, 0.4f).Box(4.6f, 13.2f, 7, 2.2f, 0.4f) } };

    private static Outline Wheels(float back = 6.4f, float front = 17.6f, float radius = 3) => new Outline().Circle(back, 5.6f, radius).Circle(front, 5.6f, radius);

    private static Icon Small(string car, uint paint, float roofFrom, float roofTo, float roof = 18.8f, Icon? extra = null)
    {
        var icon = new Icon($"icon_{car}")
        {
            { Color.Rgb(paint), new Outline().Box(1.4f, 5.4f, 21.2f, 7.2f, 2.4f).Rounded(1.4f, (roofFrom, roof), (roofTo, roof), (roofTo + 3.6f, 11.6f), (roofFrom - 2.4f, 11.6f)) },
            { Pane, new Outline().Rounded(0.5f, (roofFrom + 0.8f, roof - 1.7f), (11.2f, roof - 1.7f), (11.2f, 12.6f), (roofFrom - 0.4f, 12.6f)).Rounded(0.5f, (12.6f, roof - 1.7f), (roofTo - 0.6f, roof - 1.7f), (roofTo + 1.6f, 12.6f), (12.6f, 12.6f)) },
        };
        return Rolling(icon, extra);
    }

    private static Icon Open(string car, uint paint) => Rolling(new($"icon_{car}")
    {
        { Color.Rgb(paint), new Outline().Box(1.4f, 5.4f, 21.2f, 6.6f, 1.8f).Rounded(1.4f, (11, 18.6f), (16.4f, 18.6f), (19.4f, 11), (11, 11)) },
        { Pane, new Outline().Rounded(0.5f, (12.4f, 17), (15.8f, 17), (17.6f, 12.4f), (12.4f, 12.4f)) },
        { Color.Rgb(0xC79A63), new Outline().Box(2.6f, 11.4f, 7, 3.4f, 0.6f) },
    });

    private static Icon Boxed(string car, uint load, uint cabin, Icon? sign = null) => Rolling(
        new($"icon_{car}")
        {
            { Color.Rgb(cabin), new Outline().Rounded(1.4f, (15, 15.6f), (19.4f, 15.6f), (22.8f, 10.4f), (22.8f, 5.2f), (14, 5.2f)).Box(1.4f, 5.2f, 20, 3, 1) },
            { Color.Rgb(load), new Outline().Box(1.4f, 7.4f, 13.6f, 11.8f, 1.4f) },
            { Pane, new Outline().Rounded(0.5f, (16.2f, 14), (18.8f, 14), (21, 10.2f), (16.2f, 10.2f)) },
        },
        sign);

    private static Icon Long(string car, uint paint, Icon? sign = null) => Rolling(
        new($"icon_{car}")
        {
            { Color.Rgb(paint), new Outline().Box(1, 5.2f, 22, 13.6f, 2.2f) },
            { Pane, new Outline().Box(2.8f, 12, 3.8f, 4.4f, 0.6f).Box(7.6f, 12, 3.8f, 4.4f, 0.6f).Box(12.4f, 12, 3.8f, 4.4f, 0.6f).Box(17.2f, 10.4f, 4.2f, 6, 0.6f) },
        },
        sign);

    private static Icon Rolling(Icon icon, Icon? extra = null)
    {
        if (extra is not null)
        {
            icon.Add(extra, 0, 0, Outline.Grid);
        }

        icon.Add(Tyre, Wheels());
        icon.Add(Rim, Wheels(radius: 1.2f));
        return icon;
    }
}
