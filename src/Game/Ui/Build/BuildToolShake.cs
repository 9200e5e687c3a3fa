using System.Numerics;

namespace Spirefold;

/// <summary>How a tool of the HUD stands that wants to be noticed.</summary>
public sealed class BuildToolShake
{
    public Vector3 offset;
    public float zRot;
    public float scale = 1;
}
