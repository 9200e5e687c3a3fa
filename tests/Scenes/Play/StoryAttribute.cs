namespace Spirefold.Scenes;

/// <summary>A test that tells a story in pictures. It takes the better part of a minute.</summary>
internal sealed class StoryAttribute : FactAttribute
{
    public StoryAttribute() => Skip = LongRuns.AreFull ? null : "Only with --long";
}
