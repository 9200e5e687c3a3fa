namespace Spirefold.Engine;

/// <summary>Lets pointers meet its whole rectangle, and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    protected internal override void BuildMesh(CanvasMesh mesh) { }
}
