using Spirefold.Engine;

namespace Spirefold;

/// <summary>The sign that sells a parcel.</summary>
public sealed class SubdivisionSign : Component
{
    /// <summary>Of the parcel that comes next.</summary>
    public const float EnlargedScale = 1.3f;

    /// <summary>What is seen of it.</summary>
    [Authored]
    public SceneObject? SignGO { get; set; }
}
