using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>How large a city with that many people looks: from a hut to a row of towers.</summary>
internal static class Skylines
{
    private static readonly uint[] Walls = [0xF6D2A2, 0xE2604A, 0x6C8FC2, 0xF5B83D, 0x4FA3A5, 0x8F7AC4];
    private static readonly Color Window = Color.Rgb(0xFFF1DC);

    public static IEnumerable<Icon> All => Growth.TitleIds.Select(static (_, rank) => Draw(rank));

    private static Icon Draw(int rank)
    {
        var icon = new Icon($"icon_population_{rank}")
        {
            { Color.Rgb(rank < 10 ? 0xD8EFC4u : rank < 20 ? 0xCDEBF6u : 0xFBE3A0u), new Outline().Circle(12, 12, 12) },
        };
        var houses = Math.Min(1 + (rank / 5), 5);
        var width = 17f / houses;
        for (var i = 0; i < houses; i++)
        {
            // The middle ones are the highest.
            var fromMiddle = MathF.Abs(i - ((houses - 1) / 2f));
            var height = Math.Clamp(5 + (rank * 0.4f) - (fromMiddle * 2.6f), 4.4f, 16);
            var x = 3.5f + (i * width);
            var wall = Color.Rgb(Walls[(i + rank) % Walls.Length]);
            icon.Add(wall, new Outline().Box(x + 0.3f, 4, width - 0.6f, height, 0.5f));
            if (height < 7)
            {
                icon.Add(Theme.Warning, new Outline().Rounded(0.5f, (x - 0.4f, 3.8f + height), (x + (width / 2), 7 + height), (x + width + 0.4f, 3.8f + height)));
            }

            for (var y = 5.4f; y < 3 + height; y += 2.6f)
            {
                icon.Add(Window, new Outline().Box(x + (width * 0.3f), y, width * 0.4f, 1.3f, 0.3f));
            }
        }

        icon.Add(Theme.Good, new Outline().Box(2.4f, 2.8f, 19.2f, 1.8f, 0.9f));
        return icon;
    }
}
