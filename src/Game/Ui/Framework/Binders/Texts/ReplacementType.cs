namespace Spirefold;

/// <summary>What a value becomes before it is put into a text.</summary>
public enum ReplacementType
{
    String,

    /// <summary>A duration, from seconds.</summary>
    Timer,
    Number,

    /// <summary>Words that the view model made.</summary>
    Token,

    /// <summary>A moment, from seconds since 1970.</summary>
    DateTime,

    /// <summary>Words, from their key.</summary>
    LocalizedToken,
}
