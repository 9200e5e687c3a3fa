namespace Spirefold.Authoring.Models;

/// <summary>One colouring of the buildings of a zone.</summary>
/// <param name="SubType">Only buildings of that sub-type wear it.</param>
/// <param name="Colors">In the order of <see cref="Tone"/>: wall, second wall, roof, trim, accent, second accent, base.</param>
internal sealed record BuildingPalette(string Id, ZoneType Zone, int SubType, params uint[] Colors);
