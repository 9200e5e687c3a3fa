namespace Spirefold.Engine;

/// <summary>A component that changes what the graphic on its object draws, each time that its mesh is built.</summary>
public interface IMeshModifier
{
    void ModifyMesh(CanvasMesh mesh);
}
