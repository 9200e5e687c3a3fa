namespace Spirefold.Engine;

/// <summary>What a camera wipes before it draws.</summary>
public enum ClearMode
{
    /// <summary>Colour and depth.</summary>
    Color,

    /// <summary>Depth alone: it draws over what is there.</summary>
    Depth,

    Nothing,
}
