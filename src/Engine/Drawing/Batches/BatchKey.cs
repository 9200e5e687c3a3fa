namespace Spirefold.Engine;

/// <summary>What instances have in common to be drawn by one call.</summary>
internal readonly record struct BatchKey(
    Mesh Mesh,
    MeshPart Part,
    Material Material,
    Texture? Picture,
    int Layer,
    int SortingOrder,
    bool CastsShadow,
    bool IsMirrored,
    bool IsJointed,
    bool IsOnCanvas);
