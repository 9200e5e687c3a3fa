namespace Spirefold.Authoring.Models;

/// <summary>The colours that a city gives its buildings, each list in the order of <see cref="Tone"/>.</summary>
internal static class BuildingPalettes
{
    /// <summary>By id: wall, second wall, roof, trim, accent, second accent, base.</summary>
    public static IReadOnlyDictionary<string, uint[]> Homes { get; } = new Dictionary<string, uint[]>
    {
        ["palette_home_basic_blue_light"] = [0xFFF4E0, 0xCFE8EF, 0x3F8FA8, 0xFFFFFF, 0xE2604A, 0xF7C948, 0xC9C3B6],
        ["palette_home_basic_violet"] = [0xE8D5F0, 0xFFF4E0, 0x8566A8, 0xFFFFFF, 0xF08A4B, 0xFFFFFF, 0xC9C3B6],
        ["palette_home_basic_red"] = [0xFFF4E0, 0xFFD9A0, 0xE2604A, 0xFFFFFF, 0x3F8FA8, 0xFFFFFF, 0xC9C3B6],
        ["palette_home_basic_orange"] = [0xFDE7B0, 0xFFF4E0, 0xE08A3C, 0xFFFFFF, 0x4E9A4A, 0xFFFFFF, 0xC9C3B6],
        ["palette_home_basic_slate"] = [0xCFE8EF, 0xFFF4E0, 0x6C7A89, 0xFFFFFF, 0xB5485D, 0xFFFFFF, 0xB9B7B0],
        ["palette_home_basic_wine"] = [0xF7B7A3, 0xFFF4E0, 0xB5485D, 0xFFFFFF, 0x3F8FA8, 0xFFFFFF, 0xC9C3B6],
    };
}
