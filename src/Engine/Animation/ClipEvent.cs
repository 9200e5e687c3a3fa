namespace Spirefold.Engine;

/// <summary>An event at a time of its clip, in seconds.</summary>
public sealed record ClipEvent(float Time, AnimationEvent Event);
