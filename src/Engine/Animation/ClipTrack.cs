namespace Spirefold.Engine;

/// <param name="Path">The object below the animated one, as "body/arm"; empty for the animated object itself.</param>
public sealed record ClipTrack(string Path, AnimatedValue Value, Curve Curve);
