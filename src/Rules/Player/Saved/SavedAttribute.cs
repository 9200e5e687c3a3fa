namespace Spirefold;

/// <summary>
/// A part of the saved game. From these declarations, in their order, the generator makes all that has to name every part: writing and
/// reading the text, copying, the checksum, and the log of changes. How each kind of value is written is told in <see cref="SavedValues"/>.
/// </summary>
/// <param name="key">In the text. One without a key has keys of its own, and writes, reads and copies itself.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SavedAttribute(string? key = null) : Attribute
{
    public string? Key { get; } = key;

    /// <summary>Where in the text it stands.</summary>
    public SavedPlace Place { get; init; }

    /// <summary>Whether the checksum covers it.</summary>
    public bool Counts { get; init; } = true;

    /// <summary>Whether the log of a transaction tells of its changes.</summary>
    public bool IsLogged { get; init; } = true;

    /// <summary>An entry that can't be read is an error, and not left out.</summary>
    public bool IsStrict { get; init; }

    /// <summary>What a number is when the text lacks it.</summary>
    public int Missing { get; init; }

    /// <summary>The method that makes an entry from its key and its JSON.</summary>
    public string? ReadBy { get; init; }
}

public enum SavedPlace
{
    Body,

    /// <summary>At the beginning; a summary has it too.</summary>
    Head,

    /// <summary>After the version; a summary has it too.</summary>
    Tail,
}
