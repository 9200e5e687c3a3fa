namespace Spirefold.Authoring;

/// <summary>Something that the game asks for by name.</summary>
/// <param name="Kind">As a person calls it: "setting", "text" and so on.</param>
/// <param name="IsMet">Looks it up in the finished package.</param>
/// <param name="Words">The texts in the game's code that show, together, that it asks already; none where no text could show it.</param>
internal sealed record Need(string Kind, string Name, Func<PackageContents, bool> IsMet, params string[] Words)
{
    /// <summary>Whether code declares the name, and so asks for it in any case.</summary>
    public bool IsDeclared { get; init; }

    public bool IsAskedFor(IReadOnlySet<string> codeWords) => IsDeclared || (Words.Length > 0 && Array.TrueForAll(Words, codeWords.Contains));
}
