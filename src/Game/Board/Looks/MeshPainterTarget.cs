using Spirefold.Engine;

namespace Spirefold;

/// <summary>A mesh in the colours of the building that it belongs to.</summary>
public sealed class MeshPainterTarget : Component
{
    [Authored]
    public MeshPainter? Painter { get; set; }

    protected override void OnStart()
    {
        Painter ??= Transform.Parent?.SceneObject.GetAbove<MeshPainter>() ?? SceneObject.Get<MeshPainter>();
        if (Painter is not null)
        {
            Painter.Palette.Changed += Paint;
            Paint(null, null);
        }
    }

    protected override void OnDestroy()
    {
        if (Painter is not null)
        {
            Painter.Palette.Changed -= Paint;
        }
    }

    private void Paint(object? sender, EventArgs? e) => Painter!.AssignColorsToMesh(SceneObject.Get<MeshRenderer>());
}
