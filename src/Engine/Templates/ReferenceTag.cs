namespace Spirefold.Engine;

/// <summary>What a reference leads to.</summary>
internal enum ReferenceTag : byte
{
    None,

    /// <summary>A scene object or component of the same tree.</summary>
    Node,

    /// <summary>Something in the same bundle.</summary>
    Asset,

    /// <summary>Something in another bundle, by type and name.</summary>
    Elsewhere,

    /// <summary>A plain object that is written in place.</summary>
    Plain,
}
