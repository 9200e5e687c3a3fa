namespace Spirefold.Authoring;

/// <summary>Something that the game asks for by name.</summary>
/// <param name="Kind">As a person calls it: "setting", "text" and so on.</param>
/// <param name="IsMet">Looks it up in the finished package.</param>
internal sealed record Need(string Kind, string Name, Func<PackageContents, bool> IsMet);
