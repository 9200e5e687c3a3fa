using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>One colouring of the buildings of a zone.</summary>
/// <param name="SubType">Only buildings of that sub-type wear it.</param>
/// <param name="Colors">In the order of <see cref="Tone"/>: wall, second wall, roof, trim, accent, second accent, base.</param>
internal sealed record BuildingPalette(string Id, ZoneType Zone, int SubType, params uint[] Colors)
{
    // How far each tone goes over to the colour of the walls.
    private static readonly float[] calm = [0, 0.3f, 0.2f, 0.5f, 0.45f, 0.45f, 0.3f];

    /// <summary>All that a building is given: after the colours, and one that nothing wears, the same once more for <see cref="Tone.Quiet"/>.</summary>
    public Color32[] Paints => [.. Colors.Select(static c => Color.Rgb(c)), Color.White, .. Colors.Zip(calm, (tone, share) => Color.Lerp(Color.Rgb(tone), Color.Rgb(Colors[0]), share))];
}
