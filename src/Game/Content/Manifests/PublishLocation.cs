namespace Spirefold;

/// <summary>Where a content file comes from.</summary>
public enum PublishLocation
{
    /// <summary>With the program.</summary>
    Client = 0,

    /// <summary>From the content host.</summary>
    Download = 1,

    /// <summary>No longer used.</summary>
    Obsolete = 2,
}
