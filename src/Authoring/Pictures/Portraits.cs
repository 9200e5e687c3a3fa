using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>Heads of the game's own people. The advisors are each before the colour of the points that their projects cost.</summary>
internal static class Portraits
{
    private static readonly Color Eyes = Color.Rgb(0x3A2C26);

    private sealed record Face(string Topic, uint Ground, uint Skin, uint Hair, uint Shirt, bool HasLongHair, Icon Hat);

    private static readonly Face[] Faces =
    [
        new("trade", 0xFBE3A0, 0xA66E48, 0x2E2624, 0xE8B23C, true, new("") { { Color.Rgb(0x6A4A7A), new Outline().Ellipse(12, 18.4f, 8, 1.5f).Box(8, 18, 8, 4.4f, 1.4f) }, { Theme.Coin, new Outline().Box(8, 18.6f, 8, 1.2f) } }),
        new("leisure", 0xCDE8B4, 0xF8D3B4, 0xC9783C, 0x6FA84A, false, new("") { { Color.Rgb(0xE9C46A), new Outline().Ellipse(12, 18, 9.2f, 1.5f).Ellipse(12, 19.4f, 5, 3) }, { Theme.Good, new Outline().Box(7.2f, 18, 9.6f, 1.2f, 0.4f) } }),
        new("culture", 0xDCD0F0, 0x74482F, 0x8A8580, 0x8E5FA8, true, new("") { { Eyes, new Outline().Ring(9.2f, 13.6f, 2, 0.7f).Ring(14.8f, 13.6f, 2, 0.7f).Line(0.7f, (11.2f, 13.8f), (12.8f, 13.8f)) } }),
        new("safety", 0xF9CBDB, 0xDDA878, 0x3A2C26, 0xD9462F, false, new("") { { Color.Rgb(0xD9462F), new Outline().Ellipse(12, 17.8f, 8.6f, 1.7f).Ellipse(12, 18.6f, 5.6f, 4.4f) }, { Theme.Coin, new Outline().Star(12, 19.4f, 5, 2.2f, 1.1f) } }),
        new("industry", 0xD3E2EA, 0xDDA878, 0x2E2624, 0xF0883C, true, new("") { { Color.Rgb(0xF5C33B), new Outline().Box(4.6f, 17, 14.8f, 1.8f, 0.9f).Ellipse(12, 18.2f, 5.8f, 4.2f) }, { Color.Rgb(0xFFE08A), new Outline().Box(11.2f, 18, 1.6f, 4.4f, 0.6f) } }),
    ];

    private static readonly Icon Flowers = new("")
    {
        { Theme.Good, new Outline().Box(5.8f, 18.4f, 12.4f, 1.4f, 0.7f) },
        { Color.Rgb(0xF7C948), new Outline().Circle(7, 19.2f, 1.5f).Circle(12, 20, 1.6f).Circle(17, 19.2f, 1.5f) },
        { Color.Rgb(0xEE8FA6), new Outline().Circle(9.4f, 19.8f, 1.5f).Circle(14.6f, 19.8f, 1.5f) },
    };

    /// <summary>Behind the hills, before a lawn.</summary>
    public static Icon Elvary { get; } = Draw("portrait_elvary", new Outline().Box(0, 0, 24, 24, 6), new("elvary", 0xD3EBC2, 0xF8D3B4, 0xC4552F, 0x3F9C93, true, Flowers));

    public static IEnumerable<Icon> All =>
    [
        Elvary,
        .. Faces.Select(static f => Draw($"portrait_{f.Topic}", new Outline().Circle(12, 12, 12), f)),
        .. Faces.Select(static f => Draw($"card_{f.Topic}", new Outline().Box(0, 0, 24, 24, 5), f)),
    ];

    // Round as the picture is, so that shoulders end where it ends.
    private static Icon Draw(string name, Outline ground, Face face)
    {
        var (skin, hair, shirt) = (Color.Rgb(face.Skin), Color.Rgb(face.Hair), Color.Rgb(face.Shirt));
        var icon = new Icon(name) { { Color.Rgb(face.Ground), ground } };
        if (face.HasLongHair)
        {
            icon.Add(hair, new Outline().Box(5.6f, 6, 12.8f, 12.6f, 4));
        }

        icon.Add(shirt, new Outline().Rounded(3, (4.4f, 2.6f), (5.6f, 8.2f), (18.4f, 8.2f), (19.6f, 2.6f), (12, 0.4f)));
        icon.Add(Color.Lerp(skin, Color.Black, 0.14f), new Outline().Box(10, 5.8f, 4, 4, 1.4f));
        icon.Add(skin, new Outline().Box(6.8f, 8.2f, 10.4f, 11, 3.6f));
        icon.Add(hair, new Outline().Rounded(1.4f, (6.2f, 15), (6.2f, 20.6f), (17.8f, 20.6f), (17.8f, 15), (15.6f, 17.2f), (9, 17.2f)));
        icon.Add(Eyes, new Outline().Ellipse(9.4f, 13.6f, 0.9f, 1.2f).Ellipse(14.6f, 13.6f, 0.9f, 1.2f).Ring(12, 11.6f, 2, 0.8f, 205, 335));
        icon.Add(face.Hat, 0, 0, Outline.Grid);
        return icon;
    }
}
