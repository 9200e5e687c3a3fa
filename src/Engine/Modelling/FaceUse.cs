namespace Spirefold.Engine;

/// <summary>Whether a face is worth drawing at a distance; in the order in which meshes hold them.</summary>
internal enum FaceUse : byte
{
    /// <summary>A detail that is left out when the model is small on the screen.</summary>
    Near,
    Always,

    /// <summary>Stands in for details then.</summary>
    Far,

    /// <summary>Takes light from its neighbours, and is not drawn.</summary>
    Never,
}
