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
    bool IsOnCanvas)
{
    /// <summary>Whether one call can draw both, when nothing comes between them.</summary>
    public bool LooksLike(in BatchKey other) => Part == other.Part && SharesLook(other);

    /// <summary>The same, but for the part of the mesh.</summary>
    public bool SharesLook(in BatchKey other) =>
        ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && ReferenceEquals(Picture, other.Picture)
        && IsMirrored == other.IsMirrored && IsJointed == other.IsJointed;
}
