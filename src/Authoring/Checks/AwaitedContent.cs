namespace Spirefold.Authoring;

/// <summary>
/// Names that code asks for before their content is made. Whoever makes it takes the name out:
/// the build fails for a name that is here without need.
/// </summary>
internal static class AwaitedContent
{
    public static IReadOnlyList<string> Names { get; } =
    [
    ];
}
