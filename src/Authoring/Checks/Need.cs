namespace Spirefold.Authoring;

/// <summary>Something that the game asks for by name.</summary>
/// <param name="Kind">As a person calls it: "setting", "text" and so on.</param>
/// <param name="IsMet">Looks it up in the finished package.</param>
/// <param name="Words">The texts in the game's code that show, together, that it asks already; none where no text could show it.</param>
internal sealed record Need(string Kind, string Name, Func<PackageContents, bool> IsMet, params string[] Words)
{
    public bool IsAskedFor(IReadOnlySet<string> codeWords) => Words.Length > 0 && Array.TrueForAll(Words, codeWords.Contains);
}
