namespace Spirefold.Engine;

/// <summary>Items First up to, not including, End. The baseline lies Baseline below the top of the text.</summary>
internal readonly record struct TextLine(int First, int End, float Width, float Baseline);
